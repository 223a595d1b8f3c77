/** For trees of plain data; a class or a cycle does not survive. */
export function deepClone<T>(value: T): T {
  if (value === null || typeof value !== 'object') return value
  if (value instanceof Date) return new Date(value) as T
  if (value instanceof RegExp) return new RegExp(value) as T
  if (Array.isArray(value)) return value.map((item) => deepClone(item)) as T
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, deepClone(member)])) as T
}

/** Visits every node, a parent before its children. */
export function treeMap<T extends object>(nodes: T[], visit: (node: T) => void, childKey = 'children'): void {
  if (!Array.isArray(nodes)) return
  for (const node of nodes) {
    visit(node)
    treeMap((node as Record<string, T[]>)[childKey], visit, childKey)
  }
}

/** In the shape of a version-4 UUID; random enough to tell things apart, not to guard them. */
export const generateUUID = () =>
  'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) => {
    const digit = Math.floor(Math.random() * 16)
    return (place === 'x' ? digit : (digit & 3) | 8).toString(16)
  })
