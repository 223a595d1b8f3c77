import { type DBWhereCondition, having, localDb, type Records } from '@/database'
import type { TableName } from '@/database/config'

/** Where a new row of an ordered list goes: behind all others, or to `first` in an empty one. */
export async function nextPlace(
  records: Records,
  table: TableName,
  column: string,
  where: DBWhereCondition[] = [],
  first = 1,
) {
  const [last] = await records.select(table, { where, order: { field: column, order: 'DESC' }, limit: 1 })
  return last ? (Number(last[column]) || 0) + 1 : first
}

/** Writes the new place of each row, with `stamp` beside it: of all rows or, when one fails, of none. */
export const saveOrder = <Place extends { id: string }>(table: TableName, places: Place[], stamp: object = {}) =>
  localDb.transaction(async (records) => {
    for (const { id, ...place } of places) {
      await records.update(table, { where: having('_cid', id), data: { ...place, ...stamp } })
    }
  })
