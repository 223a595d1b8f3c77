const hex = (digits: number) =>
  Array.from({ length: digits }, () => Math.floor(Math.random() * 16).toString(16)).join('')

/** The key of a new row: made before its insert where something else refers to the row. */
export function generateRecordId(): string {
  const time = Date.now().toString(16).padStart(8, '0').slice(-8)
  const variant = '89ab'[Math.floor(Math.random() * 4)]
  return `${time}-${hex(4)}-4${hex(3)}-${variant}${hex(3)}-${hex(12)}`
}
