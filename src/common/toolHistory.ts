import { having, localDb } from '@/database'
import { storage } from '@/platform/storage'
import type { OpenableTool } from './openTool'
import { toolFields } from './toolFields'

export interface ToolHistoryRow {
  _cid: string
  tool_id: number
  name: string
  icon: string
  path: string
  description: string
  background_color: string
  use_time: number
  create_time: number
}

const TABLE = 'tool_history'
/** Where earlier versions of the app kept the tools used last, the newest first. */
const OLD_LIST = 'cached_recent_tools'
const LAST_ANSWER = 'page_cache_recent_tools'
/** Older versions and restored backups may hold a tool several times. */
const DROP_REPEATS = `
  DELETE FROM ${TABLE} WHERE path != '' AND _cid NOT IN (
    SELECT _cid FROM (SELECT _cid, max(use_time) FROM ${TABLE} GROUP BY path)
  )`
const NEWEST_FIRST = { use_time: 'DESC' } as const

const rowOf = (tool: OpenableTool, time: number) => {
  const fields = toolFields(tool)
  return { ...fields, name: fields.name || '未知工具', use_time: time, create_time: Date.now() }
}

async function migrateRecentTools(): Promise<void> {
  const stored = storage.get<(OpenableTool | null)[]>(OLD_LIST)
  if (!stored) return
  const now = Date.now()
  const rows = Array.isArray(stored) ? stored.map((tool, index) => rowOf(tool ?? {}, now - index)) : []
  const records = rows.filter(({ path }) => path).map((data) => ({ table: TABLE, data }) as const)
  if (!records.length || (await localDb.batchInsert(records)).ok) void storage.remove(OLD_LIST)
}

let preparation: Promise<unknown> | undefined
let preparedFor: number

/** Before anything is read or written: once a run, and once for every backup restored meanwhile. */
function prepare() {
  if (preparedFor !== localDb.restores) preparation = undefined
  preparedFor = localDb.restores
  preparation ??= migrateRecentTools().then(() => localDb.execute(DROP_REPEATS))
  return preparation
}

/** A tool stands in the history once, with the time of its last use. */
export async function addToolHistory(tool: OpenableTool): Promise<void> {
  const row = rowOf(tool, Date.now())
  await prepare()
  await localDb.transaction(async (records) => {
    const _cid = await records.insert(TABLE, row)
    const isOlder = [
      { key: 'path', op: '=', value: row.path },
      { key: '_cid', op: '!=', value: _cid },
    ] as const
    await records.remove(TABLE, { where: [...isOlder] })
  })
}

/** The newest first; null when the history cannot be read. */
export async function listToolHistory({ offset = 0, limit = 20, keyword = '' } = {}): Promise<ToolHistoryRow[] | null> {
  await prepare()
  const words = keyword.trim().toLowerCase()
  const part = words ? {} : { offset, limit }
  const { data } = await localDb.select<ToolHistoryRow>(TABLE, { order: NEWEST_FIRST, ...part })
  if (!data || !words) return data
  const found = data.filter(({ name, description }) => `${name}\n${description}`.toLowerCase().includes(words))
  return found.slice(offset, offset + limit)
}

/** What was used last, as any list of tools takes it. */
export async function recentTools(limit = 8): Promise<OpenableTool[]> {
  const rows = await listToolHistory({ limit })
  if (!rows) return lastRecentTools()
  const tools = rows.map(({ tool_id, name, icon, path, description, background_color }) => ({
    id: tool_id,
    name,
    icon,
    path,
    description,
    background_color: background_color || '#466cd9',
  }))
  void storage.set(LAST_ANSWER, tools)
  return tools
}

/** The last answer of `recentTools`, at once: for a page to begin with while the database still opens. */
export const lastRecentTools = () => storage.get<OpenableTool[]>(LAST_ANSWER) ?? []

export const removeToolHistory = (_cid: string) => localDb.remove(TABLE, { where: having('_cid', _cid) })

export async function clearToolHistory() {
  await prepare()
  const cleared = await localDb.remove(TABLE, { where: [] })
  if (cleared.ok) void storage.remove(LAST_ANSWER)
  return cleared
}
