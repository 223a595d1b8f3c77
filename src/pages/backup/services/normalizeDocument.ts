/*
 * Turns the text of a backup document into rows that fit the present tables, cut into slices for
 * insertion. The text is parsed and checked first, then each known table's rows are fitted to its
 * config, and whatever was skipped, dropped or filled in goes into one shared list of warnings.
 * All fitting is done before the result is returned; only the cutting into slices waits until
 * somebody iterates.
 */
import { DB_VERSION, findTableConfig, type TableConfig, type TableName } from '@/database/config'
import { fitRow } from '@/database/rowImport'

const SLICE = 200

type Fields = Record<string, unknown>

export interface Slice {
  table: TableName
  rows: Fields[]
}

export interface NormalizedBackup {
  tables: TableName[]
  /** Rows of all tables. */
  total: number
  slices: Iterable<Slice> | AsyncIterable<Slice>
  /** What had to be changed. */
  warnings: string[]
}

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

function parse(text: string): Fields {
  try {
    const document = JSON.parse(text)
    // A document that is `null`, or whose `tables` is missing or a list, ends in the same error as
    // text that is not JSON.
    if (isRecord(document?.tables)) return document
  } catch {}
  throw new Error('备份数据格式错误')
}

function fitRows(config: TableConfig, rows: unknown[], warnings: string[]): Fields[] {
  const table = `表 "${config.name}"`
  return rows.flatMap((old, index) => {
    if (!isRecord(old)) {
      warnings.push(`${table} 第 ${index + 1} 行数据无效，已跳过`)
      return []
    }
    const { row, unknown, missing } = fitRow(config, old)
    for (const field of unknown) warnings.push(`${table} 字段 "${field}" 在当前版本中不存在，已忽略`)
    for (const field of missing) warnings.push(`${table} 缺少必填字段 "${field}"，已补充空值`)
    return [row]
  })
}

function* slicesOf(tables: Map<TableName, Fields[]>): Generator<Slice> {
  for (const [table, rows] of tables) {
    // 450 rows give slices of 200, 200 and 50.
    for (let start = 0; start < rows.length; start += SLICE) yield { table, rows: rows.slice(start, start + SLICE) }
  }
}

/** Fits a backup document of any release to this one's tables. */
export function normalizeBackupData(text: string) {
  const document = parse(text)
  const { dbVersion } = document
  const warnings: string[] = []
  if (dbVersion && dbVersion !== DB_VERSION) {
    warnings.push(`备份版本: v${dbVersion}，当前版本: v${DB_VERSION}，将自动兼容处理`)
  }
  const tables = new Map<TableName, Fields[]>()
  for (const [name, rows] of Object.entries(document.tables as Fields)) {
    if (!Array.isArray(rows)) continue
    const config = findTableConfig(name)
    const fitting = config && fitRows(config, rows, warnings)
    // A table left without rows stays out of `tables`, and so the restore, which clears just the
    // tables named there, does not empty it.
    if (fitting?.length) tables.set(name as TableName, fitting)
    else warnings.push(`表 "${name}" ${config ? '无可恢复数据' : '在当前版本中已移除'}，已跳过`)
  }
  if (!tables.size) throw new Error('备份中没有可恢复的数据')
  const total = [...tables.values()].reduce((sum, { length }) => sum + length, 0)
  return { tables: [...tables.keys()], total, slices: slicesOf(tables), warnings }
}
