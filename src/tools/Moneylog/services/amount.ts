/** The text after a key of the amount keypad: numbers joined by "+" and "-", none with two points or an idle zero. */
export function pressKey(text: string, key: string): string {
  const operand = text.slice(Math.max(text.lastIndexOf('+'), text.lastIndexOf('-')) + 1)
  if (key === 'AC') return ''
  if (key === '⌫') return text.slice(0, -1)
  if (key === '+' || key === '-') return /[\d.]$/.test(text) ? text + key : text
  if (key === '.') return operand.includes('.') ? text : `${text || '0'}.`
  return operand === '0' ? text.slice(0, -1) + key : text + key
}

/** What a typed text comes to, rounded to cents; 0 when that is less than nothing. */
export function computeAmount(text: string): number {
  const terms = text.match(/[+-]?[\d.]+/g) ?? []
  const numbers = terms.map(Number).filter((number) => !Number.isNaN(number))
  const total = numbers.reduce((sum, number) => sum + number, 0)
  if (total < 0 || total === Number.POSITIVE_INFINITY) return 0
  // A lone point counts as nothing, and the one number before it as typed.
  const isAsTyped = numbers.length === 1 && terms.length > 1
  return isAsTyped ? total : Math.round(total * 100) / 100
}
