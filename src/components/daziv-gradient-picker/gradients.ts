/** The form in which a gradient is asked for; the last two are lists of its colours. */
export type GradientForm = 'css' | 'cssValue' | 'hex' | 'rgb'

/**
 * Two forms keep only the colours: `hex` and `rgb` lose the angle, which has to be held here if it
 * is needed again.
 */
export interface Gradient {
  /** "#rrggbb", two or more. */
  colors: string[]
  /** In degrees: 90 leads to the right. */
  angle: number
}

export interface GradientPickResult {
  formatted: string | string[]
  gradient: Gradient
}

/**
 * Entries are bare lists of colours, so an angle has to be added before one is a Gradient.
 */
export const PRESETS = [
  ['#ff7a59', '#ffd166'],
  ['#f9466b', '#ff9f68'],
  ['#c89b3c', '#f7e3a1'],
  ['#5fc98a', '#d6f08a'],
  ['#138d75', '#7be0b5'],
  ['#2bb3e6', '#a8f0e4'],
  ['#2f6bde', '#62c8f5'],
  ['#5b4fd6', '#a99cf5'],
  ['#8e44ad', '#f06fb3'],
  ['#f7a8c4', '#fde6d8'],
  ['#2d2a3e', '#7c7893'],
  ['#e9edf3', '#b9c4d3'],
  ['#e8505b', '#f9a26c', '#fbe7a1'],
  ['#16a085', '#8bd17c', '#f4e77c'],
  ['#3c2a78', '#c2508f', '#f5a66b'],
  ['#10375c', '#2f7fa8', '#a9dcea'],
  ['#ffcfe1', '#d6c8ff', '#bfe4ff'],
  ['#171a3a', '#3f3c7a', '#8e87c9'],
]

export const cssGradient = ({ colors, angle }: Gradient) => `linear-gradient(${angle}deg, ${colors.join(', ')})`

/**
 * Cuts the pairs of digits at places 1, 3 and 5: "#ff7a59" becomes "rgb(255, 122, 89)". The long
 * form is required, as "#fff" would end in NaN.
 */
function toRgb(hex: string) {
  const channels = [1, 3, 5].map((start) => Number.parseInt(hex.slice(start, start + 2), 16))
  return `rgb(${channels.join(', ')})`
}

export function formatGradient(gradient: Gradient, form: GradientForm): string | string[] {
  // A copy, so that a caller can change the list without touching the gradient's own.
  if (form === 'hex') return [...gradient.colors]
  if (form === 'rgb') return gradient.colors.map(toRgb)
  return form === 'cssValue' ? cssGradient(gradient) : `background-image:${cssGradient(gradient)}`
}
