/*
 * Replaces the contents of the tables named in a backup within one transaction. They are all
 * cleared first, then the slices are inserted one after another, with progress told before each.
 * Rows that the database refuses are counted by table and become warnings beside those from
 * reading the document.
 */
import { sleep } from '@/common/utils/timing'
import { localDb } from '@/database'
import type { TableName } from '@/database/config'
import { insertAccepted } from '@/database/rowImport'
import type { NormalizedBackup } from './normalizeDocument'

export interface RestoreProgress {
  table: string
  /** Rows restored so far. */
  current: number
  total: number
}

/** Lets the page draw and answer between two slices. */
const PAUSE = 16
/**
 * Tells a row that breaks a constraint from other failures, by the text of the error.
 */
const IS_REFUSAL = /constraint failed/

/** Puts the document's tables in place of the present ones, whole or not at all. */
export async function restoreFromJsonData(backup: NormalizedBackup, onProgress: (progress: RestoreProgress) => void) {
  const { tables, total, slices } = backup
  const refused = new Map<TableName, number>()
  let current = 0
  const restored = await localDb.transaction(async (records) => {
    for (const table of tables) await records.remove(table, { where: [] })
    for await (const { table, rows } of slices) {
      onProgress({ table, current, total })
      const insert = (some: object[]) => records.batchInsert(some.map((data) => ({ table, data })))
      const accepted = await insertAccepted(rows, insert, IS_REFUSAL)
      current += accepted
      // A slice of 200 rows with 197 accepted adds 3 to its table's count, which runs on over all
      // its slices.
      if (accepted < rows.length) refused.set(table, (refused.get(table) ?? 0) + rows.length - accepted)
      await sleep(PAUSE)
    }
    const refusals = [...refused].map(([table, count]) => `表 "${table}" 有 ${count} 条数据无法写入，已跳过`)
    return { count: current, warnings: [...backup.warnings, ...refusals] }
  })
  if (restored.ok) localDb.noteRestore()
  return restored
}
