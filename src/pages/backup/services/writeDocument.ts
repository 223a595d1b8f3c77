import { sleep } from '@/common/utils/timing'
import { localDb, type Records } from '@/database'
import { DB_VERSION, TABLE_CONFIGS, type TableName } from '@/database/config'

type Tell = (text: string) => void

const SLICE = 500
/** Lets the page draw and answer between two pieces of work. */
const PAUSE = 16

/** The members of a table's list as they stand in the document. */
const rowsText = (rows: object[]) => JSON.stringify(rows, null, 2).slice(1, -2).replaceAll('\n', '\n    ')

async function getTableDataInBatches(records: Records, table: TableName, tell: Tell): Promise<Blob | null> {
  const slices: Blob[] = []
  for (let offset = 0; ; offset += SLICE) {
    tell(`正在读取 ${table}（${offset} 条）`)
    const rows = await records.select(table, { limit: SLICE, offset }).catch((error) => {
      throw new Error(`读取表 ${table} 失败`, { cause: error })
    })
    if (rows.length) slices.push(new Blob([slices.length ? ',' : `\n    "${table}": [`, rowsText(rows)]))
    if (rows.length < SLICE) break
    await sleep(PAUSE)
  }
  return slices.length ? new Blob([...slices, '\n    ]']) : null
}

/**
 * All records of one moment as a backup document. Its text is written slice by slice: in one piece, that of a hundred
 * thousand records would stop a phone for seconds.
 */
export function getAllTablesData(tell: Tell) {
  return localDb.transaction(async (records) => {
    const frame = JSON.stringify({ version: '3.0', dbVersion: DB_VERSION, timestamp: Date.now(), tables: {} }, null, 2)
    const tables: Blob[] = []
    for (const { name } of TABLE_CONFIGS) {
      const table = await getTableDataInBatches(records, name, tell)
      if (table) tables.push(table)
      await sleep(PAUSE)
    }
    if (!tables.length) throw new Error('没有数据需要备份')
    const members = tables.flatMap((table, index) => (index ? [',', table] : [table]))
    return { file: new Blob([frame.slice(0, -3), ...members, '\n  }\n}']), tableCount: tables.length }
  })
}
