/**
 * Turns a picture into an SVG string on a canvas of 600 by 600 units. `draw` picks a function from
 * `DESIGNS` by the picture's `design`, and that function joins shapes from `box` and texts from
 * `write`. `write` shrinks the font until the lines it gets from `lines` fit their space. SVG
 * paints in document order, so the order of the joined strings decides what covers what.
 */
const FONT = "system-ui, 'PingFang SC', 'HarmonyOS Sans SC', 'Noto Sans CJK SC', 'Microsoft YaHei', sans-serif"
/**
 * Family names are in single quotes because the list ends up inside a double-quoted attribute.
 */
const BRUSH = "'Kaiti SC', KaiTi, STKaiti, 'Noto Serif CJK SC', serif"
const EMOJI = "'Apple Color Emoji', 'Segoe UI Emoji', 'Noto Color Emoji', sans-serif"

/**
 * Replaces markup signs with numeric references, `<` becoming `&#60;`, so that a text can't end
 * its element.
 */
const plain = (text) => text.replace(/[&<>"]/g, (sign) => `&#${sign.codePointAt(0)};`)

/** Lines of about the same length, none longer than `longest`; a Latin letter counts half. */
function lines(text, longest) {
  // Width in units of the font size: "Hi你好" is 0.55 + 0.55 + 1 + 1 = 3.1. Spreading goes by code
  // point, so a sign made of a surrogate pair counts once.
  const width = (part) => [...part].reduce((sum, sign) => sum + (sign < '\u2000' ? 0.55 : 1), 0)
  return text.split('\n').flatMap((paragraph) => {
    // At least one line, so an empty paragraph keeps its place and `room` isn't divided by zero.
    const count = Math.max(1, Math.ceil(width(paragraph) / longest))
    const room = width(paragraph) / count
    const parts = ['']
    for (const sign of paragraph) {
      // Breaks where half a sign more would pass `room`, while the last line takes whatever is
      // left. Ten Chinese characters with `longest` 4 give a count of 3 and a room of 3.33, so the
      // lines get 3, 3 and 4.
      if (parts.length < count && width(parts.at(-1)) + 0.5 > room) parts.push('')
      parts[parts.length - 1] += sign
    }
    return parts
  })
}

/** A text in the middle of the picture, as large as its space allows. */
function write(text, { y, width, height, largest, color, font = FONT, extra = '' }) {
  // `width / size` turns picture units into the widths `lines` counts in, so each smaller size can
  // also mean fewer lines. Ten Chinese characters in 540 by 140 from size 76 stay on two lines
  // down to 55, which is 148.5 high; at 54 they fit on one. At 14 the shrinking stops, whatever
  // the height.
  let size = largest
  let parts = lines(text, width / size)
  while (size > 14 && parts.length * size * 1.35 > height) parts = lines(text, width / --size)
  // `y` is the middle of the whole block, so the first line moves up by half the distance to the
  // last. Two lines of size 40 around 300 sit at 273 and 327.
  const top = y - ((parts.length - 1) * size * 1.35) / 2
  return parts
    .map(
      (part, i) =>
        `<text x="300" y="${top + i * size * 1.35}" font-size="${size}" fill="${color}" font-family="${font}" text-anchor="middle" dominant-baseline="central" ${extra}>${plain(part)}</text>`,
    )
    .join('')
}

const box = (x, y, width, height, fill, extra = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${fill}" ${extra}/>`

/**
 * Each design gets the picture and the text to write. It must use that second argument and not
 * `picture.text`, as the caller may have replaced the text.
 */
const DESIGNS = {
  sticker: ({ mark, shade }, text) =>
    box(0, 0, 600, 600, shade) +
    write(mark, { y: 235, width: 600, height: 400, largest: 270, color: '#000000', font: EMOJI }) +
    write(text, { y: 490, width: 540, height: 140, largest: 76, color: '#2d2a3e', extra: 'font-weight="800"' }),
  award: ({ mark, name }, text) =>
    box(0, 0, 600, 600, '#fff4d6') +
    box(22, 22, 556, 556, 'none', 'stroke="#d9534f" stroke-width="10"') +
    box(38, 38, 524, 524, 'none', 'stroke="#e0b04a" stroke-width="4"') +
    write(mark, {
      y: 128,
      width: 480,
      height: 100,
      largest: 84,
      color: '#c8322b',
      font: BRUSH,
      extra: 'font-weight="700" letter-spacing="12"',
    }) +
    write(name, { y: 232, width: 460, height: 60, largest: 38, color: '#8a5a12', extra: 'font-weight="700"' }) +
    write(text, { y: 362, width: 440, height: 180, largest: 36, color: '#4a3a20', font: BRUSH }) +
    '<circle cx="462" cy="496" r="50" fill="none" stroke="#d9534f" stroke-width="5"/>' +
    `<text x="462" y="496" font-size="44" fill="#d9534f" text-anchor="middle" dominant-baseline="central">★</text>`,
  // The sheet and its text share a group and tilt together; the mark follows outside it, upright
  // over the sheet's upper edge.
  note: ({ mark, shade }, text) =>
    box(0, 0, 600, 600, '#ece6da') +
    `<g transform="rotate(-3 300 300)">${box(70, 80, 460, 460, shade)}${write(text, { y: 320, width: 380, height: 340, largest: 64, color: '#4a4218', font: BRUSH })}</g>` +
    write(mark, { y: 76, width: 200, height: 200, largest: 80, color: '#000000', font: EMOJI }),
  board: ({ mark, shade }, text) =>
    box(0, 0, 600, 600, '#a9743f') +
    box(26, 26, 548, 548, shade) +
    write(mark, { y: 110, width: 480, height: 80, largest: 46, color: '#ffe48a', font: BRUSH }) +
    write(text, { y: 330, width: 460, height: 300, largest: 74, color: '#f4f7f2', font: BRUSH }),
  // Frame and text are each drawn twice with the same measures: a blurred copy in `shade`, then a
  // sharp pale one on top. Both calls of `write` need equal sizes, or the glow would no longer lie
  // behind its letters.
  neon: ({ shade }, text) =>
    box(0, 0, 600, 600, '#17132b') +
    '<filter id="glow" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="12"/></filter>' +
    box(60, 150, 480, 300, 'none', `rx="40" stroke="${shade}" stroke-width="8" filter="url(#glow)"`) +
    box(60, 150, 480, 300, 'none', 'rx="40" stroke="#ffe3f0" stroke-width="4"') +
    write(text, { y: 300, width: 400, height: 220, largest: 80, color: shade, extra: 'filter="url(#glow)"' }) +
    write(text, { y: 300, width: 400, height: 220, largest: 80, color: '#fff2f8' }),
  // The exclamation mark goes through the same fitting: 200 * 1.35 is 270, over the height of 260,
  // so it is drawn at 192.
  warning: ({ shade }, text) =>
    box(0, 0, 600, 600, shade) +
    '<path d="M300 70 520 440H80Z" fill="none" stroke="#1c1830" stroke-width="26" stroke-linejoin="round"/>' +
    write('!', { y: 320, width: 200, height: 260, largest: 200, color: '#1c1830', extra: 'font-weight="900"' }) +
    write(text, { y: 524, width: 540, height: 110, largest: 76, color: '#1c1830', extra: 'font-weight="900"' }),
  // The post is painted before the sign, which hides its upper end.
  road: ({ mark, shade }, text) =>
    box(0, 0, 600, 600, '#bfe3f5') +
    box(285, 300, 30, 300, '#8a8fa0') +
    box(40, 150, 520, 210, shade, 'rx="22"') +
    box(52, 162, 496, 186, 'none', 'rx="14" stroke="#ffffff" stroke-width="6"') +
    write(text, { y: 232, width: 450, height: 110, largest: 84, color: '#ffffff', extra: 'font-weight="700"' }) +
    write(mark, { y: 314, width: 200, height: 60, largest: 46, color: '#ffffff' }),
  quote: ({ mark, shade }, text) =>
    box(0, 0, 600, 600, '#f7f1e6') +
    write(mark, { y: 150, width: 300, height: 260, largest: 200, color: shade, font: BRUSH, extra: 'opacity="0.35"' }) +
    write(text, { y: 330, width: 460, height: 260, largest: 58, color: '#4a3f2e', font: BRUSH }) +
    box(260, 500, 80, 4, shade),
  // The square turns by 45 degrees around its own centre at 300, 400 and becomes a diamond; the
  // mark is written outside the group and stays upright.
  couplet: ({ mark, shade }, text) =>
    box(0, 0, 600, 600, '#f3e3c3') +
    box(60, 60, 480, 150, shade) +
    write(text, {
      y: 135,
      width: 440,
      height: 130,
      largest: 92,
      color: '#ffd97a',
      font: BRUSH,
      extra: 'font-weight="700"',
    }) +
    `<g transform="rotate(45 300 400)">${box(200, 300, 200, 200, shade)}</g>` +
    write(mark, {
      y: 400,
      width: 200,
      height: 200,
      largest: 140,
      color: '#ffd97a',
      font: BRUSH,
      extra: 'font-weight="700"',
    }),
  envelope: ({ shade }, text) =>
    box(0, 0, 600, 600, '#fbe6d2') +
    box(120, 30, 360, 540, shade, 'rx="26"') +
    '<path d="M120 56a26 26 0 0 1 26-26h308a26 26 0 0 1 26 26v130q-180 110-360 0Z" fill="#ef5a47"/>' +
    '<circle cx="300" cy="240" r="50" fill="#ffd97a"/>' +
    write('福', { y: 240, width: 100, height: 100, largest: 54, color: shade, font: BRUSH }) +
    write(text, {
      y: 420,
      width: 280,
      height: 180,
      largest: 66,
      color: '#ffd97a',
      font: BRUSH,
      extra: 'font-weight="700"',
    }),
}

/** The picture as SVG, with its own text or another one. */
export const draw = (picture, text = picture.text) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 600 600" width="600" height="600">${DESIGNS[picture.design](picture, text)}</svg>`
