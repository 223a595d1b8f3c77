const oneDecimal = (value: number) => value.toFixed(1).replace('.0', '')

/** How often a tool was used, short: 1250 is "1.3k", 12500 "1.3w". */
export function formatHeat(count: number): string {
  if (count >= 10000) return `${oneDecimal(count / 10000)}w`
  return count >= 1000 ? `${oneDecimal(count / 1000)}k` : String(count)
}
