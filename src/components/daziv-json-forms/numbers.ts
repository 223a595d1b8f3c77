interface NumberRange {
  min?: unknown
  max?: unknown
  step?: unknown
}

/** The number at the start of a text; NaN without one. */
export const readNumber = (value: unknown) => Number.parseFloat(String(value))

/** The server may send numbers as texts. */
export function readRange({ min, max, step }: NumberRange) {
  const or = (value: unknown, standard: number) => {
    const number = readNumber(value)
    return Number.isNaN(number) ? standard : number
  }
  return { min: or(min, 0), max: or(max, 100), step: or(step, 1) || 1 }
}

/** Within the range, and with as many decimals as the step has: none for a whole step, else at least one. */
export function validateValue(value: number, range: NumberRange): number {
  const { min, max, step } = readRange(range)
  if (value < min) return min
  if (value > max) return max
  if (Number.isInteger(step)) return Math.round(value)
  const scale = 10 ** Math.max(1, String(step).split('.')[1]?.length ?? 1)
  // 1.005 * 100 is a little less than 100.5.
  return (Math.sign(value) * Math.round(Number((Math.abs(value) * scale).toPrecision(12)))) / scale
}
