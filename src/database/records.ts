import type { DazivDatabase, DBOrderBy, DBWhereCondition, Row } from '@/platform/database'
import { DB_NAME, getPrimaryKey, type TableName } from './config'
import { generateRecordId } from './recordId'
import { dataOf } from './transaction'

type Column<T> = keyof T & string

export interface SelectOptions<T = Row> {
  /** All of them must hold. */
  where?: DBWhereCondition<Column<T>>[]
  /** A map sorts by each of its keys in turn; rows that tie come in the order of their insertion. */
  order?: DBOrderBy<Column<T>> | { [column in Column<T>]?: DBOrderBy['order'] }
  limit?: number
  offset?: number
}

export interface Filter {
  /** An empty list means every row. */
  where: DBWhereCondition[]
}

export interface NewRecord {
  table: TableName
  data: object
}

/** A whole `where`: the rows whose column holds just this value. */
export const having = <Key extends string>(key: Key, value: string): DBWhereCondition<Key>[] => [
  { key, op: '=', value },
]

/** Finds rows whose column contains the text as it was typed. */
export const contains = <Key extends string>(key: Key, text: string): DBWhereCondition<Key> => ({
  key,
  op: 'LIKE',
  value: `%${text.replace(/[\\%_]/g, '\\$&')}%`,
})

function sortKeys(order: SelectOptions['order'] = {}): DBOrderBy[] {
  if (order.field) return [order as DBOrderBy]
  return Object.entries(order as Record<string, DBOrderBy['order']>).map(([field, order]) => ({ field, order }))
}

/** The record with a key, which is made when it has none. */
function withKey({ table, data }: NewRecord) {
  const name = getPrimaryKey(table) as string
  const key = String((data as Row)[name] || generateRecordId())
  return { key, item: { tableName: table, data: { ...data, [name]: key } } }
}

function warnOfMany(action: string, table: TableName, where: DBWhereCondition[]) {
  const key = getPrimaryKey(table)
  if (where.some((condition) => condition.key === key)) return
  const risk = `without primary key '${key}' in WHERE clause. This may affect multiple records.`
  console.warn(`Warning: ${action} operation on table '${table}' ${risk}`)
}

/** Reads and writes the app's tables. What fails throws. */
export class Records {
  constructor(private plugin: DazivDatabase) {}

  async select<T extends object = Row>(table: TableName, options: SelectOptions<NoInfer<T>> = {}): Promise<T[]> {
    const { where, order, limit, offset } = options as SelectOptions
    const call = { databaseName: DB_NAME, tableName: table, where, order: sortKeys(order), limit, offset }
    return dataOf(await this.plugin.selectAsync<T>(call))
  }

  /** Answers the row's key. */
  async insert(table: TableName, data: object): Promise<string> {
    const { key, item } = withKey({ table, data })
    dataOf(await this.plugin.insertAsync({ databaseName: DB_NAME, ...item }))
    return key
  }

  /** Answers how many rows changed. */
  async update(table: TableName, { where, data }: Filter & { data: object }) {
    warnOfMany('Update', table, where)
    return dataOf(await this.plugin.updateAsync({ databaseName: DB_NAME, tableName: table, where, data }))
  }

  /** Answers how many rows went. */
  async remove(table: TableName, { where }: Filter) {
    warnOfMany('Delete', table, where)
    return dataOf(await this.plugin.removeAsync({ databaseName: DB_NAME, tableName: table, where }))
  }

  /** All records or none; answers their keys. */
  async batchInsert(records: NewRecord[]): Promise<string[]> {
    if (!Array.isArray(records) || !records.length) throw new Error('items must be a non-empty array')
    if (!records.every(({ table, data }) => table && data)) {
      throw new Error('Each item must have table and data properties')
    }
    const keyed = records.map(withKey)
    dataOf(await this.plugin.batchInsertAsync({ databaseName: DB_NAME, items: keyed.map(({ item }) => item) }))
    return keyed.map(({ key }) => key)
  }
}
