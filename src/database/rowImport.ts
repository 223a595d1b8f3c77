import type { ColumnConfig, TableConfig } from './config'

type Fields = Record<string, unknown>

const emptyValue = ({ type }: ColumnConfig) => (type === 'text' ? '' : 0)

/** A row of another release in this one's columns. `unknown` fields are left out, `missing` ones got an empty value. */
export function fitRow({ columns }: TableConfig, old: Fields) {
  const row: Fields = {}
  const missing: string[] = []
  for (const column of columns) {
    const { name, notNull, primaryKey, default: byDefault } = column
    row[name] = old[name] ?? byDefault ?? null
    if (row[name] !== null || !notNull || primaryKey) continue
    row[name] = emptyValue(column)
    missing.push(name)
  }
  return { row, missing, unknown: Object.keys(old).filter((name) => !Object.hasOwn(row, name)) }
}

/**
 * Inserts the rows that the table takes, and answers how many those are. `insert` takes all it is given or throws; with
 * an error that `isRefusal` knows, the halves are tried alone, down to the rows that are at fault.
 */
export async function insertAccepted(
  rows: Fields[],
  insert: (rows: Fields[]) => Promise<unknown>,
  isRefusal: RegExp,
): Promise<number> {
  try {
    await insert(rows)
    return rows.length
  } catch (error) {
    if (!isRefusal.test((error as Error).message)) throw error
    if (rows.length === 1) return 0
  }
  const half = Math.ceil(rows.length / 2)
  const first = await insertAccepted(rows.slice(0, half), insert, isRefusal)
  return first + (await insertAccepted(rows.slice(half), insert, isRefusal))
}
