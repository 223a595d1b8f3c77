export type Rgb = [red: number, green: number, blue: number]

export interface ColorPickResult {
  /** "rgba(0, 0, 0, 0.5)". */
  color: string
  rgba: { r: number; g: number; b: number; a: number }
  /** "#000000": without the opacity. */
  hex: string
}

interface Series {
  name: string
  /** What its button is filled with. */
  button: string
  isDark?: boolean
  /** The colour of one of its swatches; only the random series looks at `offset`. */
  swatch: (index: number, offset: number) => Rgb
}

export const COLUMNS = 12
export const ROWS = 10
const LAST = COLUMNS * ROWS - 1

/** 0 to 255 for a share of the brightest light. A half goes up, though reckoning may have left it a trifle below. */
const toChannel = (share: number) => holdChannel(Math.round(share * 255 + 1e-9))

export const holdChannel = (value: number) => Math.min(Math.max(value, 0), 255)

/** `h` in degrees, `s` and `v` from 0 to 1. */
export function hsvToRgb(h: number, s: number, v: number): Rgb {
  const light = (part: number) => {
    const place = (part + h / 60) % 6
    return toChannel(v - v * s * Math.max(0, Math.min(place, 4 - place, 1)))
  }
  return [light(5), light(3), light(1)]
}

function random(index: number, offset: number): Rgb {
  const wave = (speed: number, shift: number) => toChannel(0.5 * Math.sin(speed * (index + offset + shift)) + 0.5)
  return [wave(0.1, 0), wave(0.13, 100), wave(0.17, 200)]
}

function grey(index: number): Rgb {
  const light = toChannel(index / LAST)
  return [light, light, light]
}

function red(index: number): Rgb {
  const way = index / LAST
  const light = 0.2 + 0.8 * way
  const pale = toChannel(light * 1.4 * Math.abs(way - 0.5))
  return [toChannel(light), pale, pale]
}

/** From dark through full to pale colours; the hue turns by 20 degrees across each row. */
const around = (base: number) => (index: number) => {
  const way = index / LAST
  const hue = base + 20 * ((index % COLUMNS) / (COLUMNS - 1) - 0.5)
  if (way < 0.4) return hsvToRgb(hue, 0.8 + 0.5 * way, 0.4 + 0.75 * way)
  if (way < 0.6) return hsvToRgb(hue, 1, 0.4 + way)
  return hsvToRgb(hue, 1.7 - 1.5 * way, 0.75 + 0.25 * way)
}

export const COLOR_SERIES: Series[] = [
  { name: '随机色', button: '#FF6B35', swatch: random },
  { name: '黑白灰', button: '#808080', isDark: true, swatch: grey },
  { name: '红色', button: '#FF4444', isDark: true, swatch: red },
  { name: '橙色', button: '#FF8844', swatch: around(30) },
  { name: '黄色', button: '#FFDD44', swatch: around(60) },
  { name: '绿色', button: '#44FF44', swatch: around(120) },
  { name: '青色', button: '#44FFFF', swatch: around(180) },
  { name: '蓝色', button: '#4444FF', isDark: true, swatch: around(240) },
  { name: '紫色', button: '#AA44FF', isDark: true, swatch: around(300) },
  { name: '粉色', button: '#FF88CC', swatch: around(330) },
  { name: '棕色', button: '#AA6644', isDark: true, swatch: around(25) },
]

export const colorList = ({ swatch }: Series, offset: number) =>
  Array.from({ length: COLUMNS * ROWS }, (_, index) => swatch(index, offset))

export const rgbText = (color: Rgb) => `rgb(${color.join(', ')})`

export const rgbToHex = (color: Rgb) => `#${color.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`

export const pickResult = ([r, g, b]: Rgb, a: number): ColorPickResult => ({
  color: `rgba(${r}, ${g}, ${b}, ${a})`,
  rgba: { r, g, b, a },
  hex: rgbToHex([r, g, b]),
})
