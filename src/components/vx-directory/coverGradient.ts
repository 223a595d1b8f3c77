/** Behind the icon of a tool that has no picture; `color` as "#rrggbb". */
export function coverGradient(color?: string): string {
  if (!color) return 'linear-gradient(135deg, #667eea, #764ba2)'
  const channels = [1, 3, 5].map((start) => Number.parseInt(color.slice(start, start + 2), 16))
  const darker = channels.map((channel) => Math.max(channel - 30, 0))
  return `linear-gradient(135deg, rgba(${channels}, 0.85), rgba(${darker}, 0.95))`
}
