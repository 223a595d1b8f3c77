/*
 * Keeps the favourite tools in a table of the local database and reports failures as results with
 * a message. Writes hand their database result to `answer`, which turns a failure into a refusal
 * and counts a success; reads leave the counter alone. Adding first checks the tool, then does its
 * lookup and insert in one transaction.
 */
import { type DbResult, having, localDb } from '@/database'
import { BOOKMARK_TOOL_ID } from './bookmarkTool'
import type { OpenableTool } from './openTool'
import { nextPlace, saveOrder } from './rowOrder'
import { refuse, type ServiceResult } from './serviceResult'
import { toolFields } from './toolFields'

export interface FavoriteTool {
  _cid: string
  tool_id: number
  name: string
  icon: string
  path: string
  description: string
  background_color: string
  sort: number
  is_pinned: 0 | 1
  create_time: number
  update_time: number
}

const TABLE = 'home_favorite_tool'
/**
 * Pinned is 1, hence the descending order; `create_time` decides between equal places.
 */
const ORDER = { is_pinned: 'DESC', sort: 'ASC', create_time: 'ASC' } as const

let changes = 0

/**
 * Looks at `ok` alone, not at how many rows a write touched.
 */
function answer(written: DbResult<unknown>): ServiceResult {
  if (!written.ok) return refuse(written.msg)
  favoriteToolService.bumpVersion()
  return { success: true }
}

/** The user's favourite tools. A tool is known by its path. */
export const favoriteToolService = {
  /** Rises with every change, also when a backup was restored: whoever shows favourites loads them again then. */
  getVersion: () => changes + localDb.restores,

  bumpVersion(): void {
    changes++
  },

  /** The pinned ones first. */
  async loadFavoriteTools(): Promise<ServiceResult<{ data: FavoriteTool[] }>> {
    const found = await localDb.select<FavoriteTool>(TABLE, { order: ORDER })
    return found.ok ? { success: true, data: found.data } : refuse(found.msg)
  },

  async addFavoriteTool(tool: OpenableTool): Promise<ServiceResult> {
    const fields = toolFields(tool)
    if (!fields.path) return refuse('工具路径不能为空')
    // Asks the tool as it was given, so one that brings only a `title` is refused.
    if (!tool.name?.trim()) return refuse('工具名称不能为空')
    const now = Date.now()
    // Lookup, place and insert belong together: otherwise two adds at once could both find the
    // path free or take the same place.
    const added = await localDb.transaction(async (records) => {
      const [known] = await records.select(TABLE, { where: having('path', fields.path), limit: 1 })
      if (known) return false
      const sort = await nextPlace(records, TABLE, 'sort')
      const tool_id = fields.tool_id || BOOKMARK_TOOL_ID
      return records.insert(TABLE, { ...fields, tool_id, sort, is_pinned: 0, create_time: now, update_time: now })
    })
    // A known path ends the transaction well but with `false`; a transaction that failed goes on
    // to `answer`, which passes on its message.
    return added.ok && !added.data ? refuse('该工具已收藏') : answer(added)
  },

  removeFavoriteTool: async (_cid: string) => answer(await localDb.remove(TABLE, { where: having('_cid', _cid) })),

  /** All of them, or none. */
  batchRemoveFavoriteTools: async (_cids: string[]) =>
    answer(await localDb.remove(TABLE, { where: [{ key: '_cid', op: 'IN', value: _cids }] })),

  /** All get their new places, or none does. */
  updateToolsSort: async (places: { id: string; sort: number }[]) =>
    answer(await saveOrder(TABLE, places, { update_time: Date.now() })),

  // Leaves `sort` alone, so an unpinned tool returns to its old place among the others.
  togglePinTool: async (_cid: string, is_pinned: 0 | 1) =>
    answer(await localDb.update(TABLE, { where: having('_cid', _cid), data: { is_pinned, update_time: Date.now() } })),

  /** `_cid`: the key of the favourite that has this path. */
  async checkPathIsFavorite(path: string): Promise<{ success: boolean; isFavorite: boolean; _cid?: string }> {
    const found = await localDb.select<FavoriteTool>(TABLE, { where: having('path', path.trim()), limit: 1 })
    // A failed read also gives `isFavorite: false`, so look at `success` first.
    return { success: found.ok, isFavorite: !!found.data?.length, _cid: found.data?.[0]?._cid }
  },
}
