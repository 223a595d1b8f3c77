/*
 * Copies rows from the database files of earlier versions into the present database. Each file
 * that is not yet on the stored list is taken in turn, table by table, and its rows are fitted to
 * today's columns and inserted in slices. Keys that exist are skipped, which makes a repeated run
 * harmless to rows that came over before and lets the newest file win.
 */
import { dazivDatabase } from '@/platform/database'
import { storage } from '@/platform/storage'
import { localDb } from '.'
import { DB_NAME, TABLE_CONFIGS, type TableConfig } from './config'
import { fitRow, insertAccepted } from './rowImport'
import { dataOf } from './transaction'

const HANDLED = 'db_auto_migrated'
const SLICE = 100
/**
 * Only this refusal means that the row is there. Any other, such as a NOT NULL failure, makes the
 * whole table fail.
 */
const IS_PRESENT = /^UNIQUE constraint failed/
const TABLE_NAMES = "SELECT name FROM sqlite_master WHERE type = 'table'"

export type MigrationResult = { success: true; migratedCount: number } | { success: false; error: string }

export function getMigratedDbNames(): string[] {
  const names = storage.get(HANDLED)
  // Before the first migration nothing is stored, and that reads as an empty list.
  return Array.isArray(names) ? names : []
}

async function markDbMigrated(name: string): Promise<void> {
  if (!(await storage.set(HANDLED, [...getMigratedDbNames(), name]))) throw new Error('无法保存迁移记录')
}

/** Answers how many rows came in. One that is present already keeps its present values. */
async function migrateTable(config: TableConfig, oldName: string): Promise<number> {
  const tableName = config.name
  const rows = dataOf(await dazivDatabase.readTableData(oldName, tableName))
  const insert = async (slice: object[]) => {
    const items = slice.map((data) => ({ tableName, data }))
    dataOf(await dazivDatabase.batchInsertAsync({ databaseName: DB_NAME, items }))
  }
  let count = 0
  for (let start = 0; start < rows.length; start += SLICE) {
    const slice = rows.slice(start, start + SLICE).map((old) => fitRow(config, old).row)
    // A refused slice is halved until the offending rows stand alone, so one known key does not
    // cost its 99 neighbours.
    count += await insertAccepted(slice, insert, IS_PRESENT)
  }
  return count
}

/** A table that fails keeps no other from coming over. */
async function migrateOldDatabase(oldName: string) {
  const names = dataOf(
    await dazivDatabase.queryAsync<{ name: string }>({ databaseName: oldName, sql: TABLE_NAMES }),
  ).map(({ name }) => name)
  const errors: string[] = []
  let totalRecords = 0
  // Tables that the old file lacks are passed over, and so are those that the present
  // configuration no longer names.
  for (const config of TABLE_CONFIGS.filter(({ name }) => names.includes(name))) {
    try {
      totalRecords += await migrateTable(config, oldName)
    } catch (error) {
      errors.push(`${config.name}: ${(error as Error).message}`)
    }
  }
  return { totalRecords, errors }
}

/**
 * Takes the digits at the end: a name ending in _v10 gives 10. Without digits, exec answers null,
 * which becomes 0 and sorts last.
 */
const versionOf = (name: string) => Number(/\d+$/.exec(name))

/** Copies what earlier versions of the app left in files of their own: the newest first, each file once. */
export async function migrateOldDatabases(): Promise<MigrationResult> {
  const { data: found } = await dazivDatabase.scanOldDbFiles(DB_NAME)
  const handled = getMigratedDbNames()
  const waiting = (found ?? []).filter((name) => !handled.includes(name))
  const problems: string[] = []
  let migratedCount = 0
  // Newest first matters because the first row to bring a key keeps it.
  for (const name of waiting.sort((a, b) => versionOf(b) - versionOf(a))) {
    try {
      const { totalRecords, errors } = await migrateOldDatabase(name)
      console.info(`[DB] ${totalRecords} rows came from ${name}`, errors)
      migratedCount += totalRecords
      problems.push(...errors)
      // A file with a failed table stays off the list and is read again on the next run.
      if (!errors.length) await markDbMigrated(name)
    } catch (error) {
      problems.push(`${name}: ${(error as Error).message}`)
    }
  }
  // Rows from other files may have arrived even when one failed, so this does not depend on
  // success.
  if (migratedCount) localDb.noteRestore()
  // Of several problems the caller learns the first; the table errors of each file stand in the
  // log.
  return problems.length ? { success: false, error: problems[0] } : { success: true, migratedCount }
}
