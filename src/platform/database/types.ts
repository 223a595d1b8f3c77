export type SqlValue = string | number | bigint | null | Uint8Array | Int8Array | ArrayBuffer

/** A row by column name. */
export type Row = Record<string, SqlValue>

export type PluginResult<T = null> = { code: 200; msg: string; data: T } | { code: 500; msg: string; data: null }

export interface TableField {
  name: string
  type: 'TEXT' | 'INTEGER' | 'REAL' | 'VARCHAR'
  primaryKey?: boolean
  autoIncrement?: boolean
  notNull?: boolean
  unique?: boolean
  defaultValue?: string | number
  maxLength?: number
}

export interface DBWhereCondition<Column extends string = string> {
  key: Column
  op: '=' | '!=' | '<' | '<=' | '>' | '>=' | 'LIKE' | 'IN' | 'IS NOT NULL'
  /** In a pattern for LIKE, a backslash takes a following "%" or "_" as it stands. */
  value?: unknown
}

export interface DBOrderBy<Column extends string = string> {
  field: Column
  order: 'ASC' | 'DESC'
}

export interface TableCall {
  tableName: string
}

export interface InitTableCall extends TableCall {
  fields: TableField[]
}

export interface SelectCall extends TableCall {
  where?: DBWhereCondition[]
  /** The first key decides first; rows that tie come in the order of their insertion. */
  order?: DBOrderBy | DBOrderBy[]
  limit?: number
  offset?: number
}

export interface InsertCall extends TableCall {
  data: object
}

export interface UpdateCall extends TableCall {
  where: DBWhereCondition[]
  data: object
}

export interface RemoveCall extends TableCall {
  /** An empty list means every row. */
  where: DBWhereCondition[]
}

export interface BatchInsertCall {
  items: InsertCall[]
}

export interface QueryCall {
  sql: string
}

export interface ExecuteCall {
  sql: string | string[]
  /** Runs the whole list or nothing of it. */
  useTrans?: boolean
}
