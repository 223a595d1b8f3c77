/*
 * Brings the database's tables up to the configured ones. findMissing compares the configuration
 * with what SQLite reports, and bringToSchema creates or extends tables from that difference. It
 * looks three times: outside a transaction to see if there is work, inside it to decide what to
 * change, and after the changes to confirm them before the commit.
 */
import { type DazivDatabase, dazivDatabase, type TableField } from '@/platform/database'
import { type ColumnConfig, DB_NAME, TABLE_CONFIGS, type TableConfig, validateTableConfig } from './config'
import { inTransaction } from './transaction'

const COLUMNS = `
  SELECT t.name AS "table", c.name AS "column"
  FROM sqlite_master AS t, pragma_table_info(t.name) AS c
  WHERE t.type = 'table'`

/**
 * Case does not matter: 'integer' gives INTEGER. Anything else, a missing type included, becomes
 * TEXT.
 */
export function toSqlType(type?: string): 'INTEGER' | 'REAL' | 'TEXT' {
  const upper = type?.toUpperCase()
  return upper === 'INTEGER' || upper === 'REAL' ? upper : 'TEXT'
}

/**
 * The plugin's fields call the default `defaultValue`; the other properties pass through as
 * configured.
 */
export const toTableFields = ({ columns }: TableConfig): TableField[] =>
  columns.map(({ type, default: defaultValue, ...column }) => ({ ...column, type: toSqlType(type), defaultValue }))

/**
 * Serves ADD COLUMN, where SQLite refuses a PRIMARY KEY, and a NOT NULL without a default other
 * than null. Hence just name, type and default: an integer `mode` with default 0 gives `mode
 * INTEGER DEFAULT 0`.
 */
function columnSql({ name, type, default: value }: ColumnConfig) {
  const text = typeof value === 'string' ? `'${value}'` : value
  return `${name} ${toSqlType(type)}${value === undefined ? '' : ` DEFAULT ${text}`}`
}

export function checkConfig(config: TableConfig) {
  const { valid, errors } = validateTableConfig(config)
  if (!valid) throw new Error(`Table configuration validation failed for '${config.name}': ${errors.join(', ')}`)
}

/** What the database lacks: whole tables, and columns of the others. */
async function findMissing(plugin: DazivDatabase) {
  const found = await plugin.queryAsync<{ table: string; column: string }>({ databaseName: DB_NAME, sql: COLUMNS })
  if (found.code !== 200) throw new Error(`获取表列表失败: 查询表失败: ${found.msg}`)
  const tables = new Set(found.data.map(({ table }) => table))
  const columns = new Set(found.data.map(({ table, column }) => `${table}.${column}`))
  // For a new table no column is found, so `columns` keeps the full list and can serve to create
  // it. For an existing one it holds just the columns to add.
  return TABLE_CONFIGS.map((config) => ({
    ...config,
    isNew: !tables.has(config.name),
    columns: config.columns.filter(({ name }) => !columns.has(`${config.name}.${name}`)),
  })).filter((config) => config.columns.length)
}

/** Creates missing tables and adds missing columns: all of them, or, when one fails, none. */
export async function bringToSchema(): Promise<void> {
  TABLE_CONFIGS.forEach(checkConfig)
  // The usual start ends here, without opening a transaction.
  if (!(await findMissing(dazivDatabase)).length) return
  await inTransaction(async (plugin) => {
    // Asked again through the transaction's own plugin, since the first answer was read before the
    // transaction began.
    const changes = await findMissing(plugin)
    for (const config of changes) {
      const { name, isNew, columns } = config
      const sql = columns.map((column) => `ALTER TABLE ${name} ADD COLUMN ${columnSql(column)}`)
      const result = isNew
        ? await plugin.initTableAsync({ databaseName: DB_NAME, tableName: name, fields: toTableFields(config) })
        : await plugin.executeAsync({ databaseName: DB_NAME, sql })
      if (result.code !== 200) throw new Error(`Table '${name}' initialization failed: ${result.msg}`)
    }
    // Throwing here, still inside the transaction, rolls back the changes made above.
    const missing = await findMissing(plugin)
    if (missing.length) throw new Error(`Failed to create tables: ${missing.map(({ name }) => name).join(', ')}`)
    console.info('[DB] tables made or extended:', changes.map(({ name }) => name).join(', '))
  })
}
