/*
 * Looks up the schema's tables by name, finds their key columns and checks table descriptions. The
 * map is built once, as the module loads, and getPrimaryKey reaches it through findTableConfig.
 * validateTableConfig judges the config it is given and not the map, so it also works for a table
 * outside the schema.
 */
import { TABLE_CONFIGS } from './tables'

export { TABLE_CONFIGS, type TableName } from './tables'

export interface ColumnConfig {
  name: string
  type: 'text' | 'integer' | 'real'
  primaryKey?: boolean
  notNull?: boolean
  unique?: boolean
  default?: string | number
  autoIncrement?: boolean
  maxLength?: number
}

export interface TableConfig {
  name: string
  /** The first one is the key column. */
  columns: readonly ColumnConfig[]
}

export const DB_NAME = 'app_basedata'
export const DB_VERSION = 28

const tables = new Map<string, TableConfig>(TABLE_CONFIGS.map((table) => [table.name, table]))

export const findTableConfig = (name: string) => tables.get(name) ?? null

/**
 * Needs at least one column: when none is marked as primaryKey, the first counts as the key.
 */
const keyOf = ({ columns }: TableConfig) => (columns.find(({ primaryKey }) => primaryKey) ?? columns[0]).name

export function getPrimaryKey(name: string): string | null {
  const table = findTableConfig(name)
  return table && keyOf(table)
}

export function validateTableConfig(config: TableConfig | null | undefined): { valid: boolean; errors: string[] } {
  const invalid = (error: string) => ({ valid: false, errors: [error] })
  if (!config?.name || !config.columns) return invalid('Invalid table configuration: missing name or columns')
  const { name, columns } = config
  if (!Array.isArray(columns) || !columns.length) return invalid(`Table '${name}' has no columns defined`)
  const keys = columns.filter(({ primaryKey }) => primaryKey).map((column) => column.name)
  // Two marked keys are an error, while none is just a warning, because keyOf then has the first
  // column to fall back on.
  if (keys.length > 1) {
    return invalid(`Table '${name}' has ${keys.length} primary keys defined (${keys.join(', ')}), expected exactly 1`)
  }
  if (!keys.length) {
    console.warn(`Table '${name}' has no explicit primary key, will use first column '${columns[0].name}' as default`)
  }
  return { valid: true, errors: [] }
}
