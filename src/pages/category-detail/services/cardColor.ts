/** The colour that a tool gives its card, as "#rrggbb" or "#rgb", with or without the "#"; else the common one. */
export function cardColor(text = ''): string {
  const [, digits = '6c5ce7'] = /^#?([\da-f]{3}|[\da-f]{6})$/i.exec(text.trim()) ?? []
  return `#${digits}`
}
