/** A fresh list over the one shown: its order and its fields win, fields that only a shown entry has stay. */
export function mergeToolLists<T extends { id: number | string }>(shown: T[], fresh: T[]): T[] {
  const old = new Map(shown.map((tool) => [tool.id, tool]))
  return fresh.map((tool) => ({ ...old.get(tool.id), ...tool }))
}
