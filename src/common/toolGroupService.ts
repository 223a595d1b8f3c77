/*
 * Keeps the user's tool groups and their items in two local tables and turns the database's
 * results into service results. A read takes both tables whole and joins them in memory by
 * `group_cid`. A change that first has to look something up, or that touches both tables, runs as
 * one transaction through the `records` handle. New rows get their place from `nextPlace` inside
 * that transaction, and `withNewKey` passes the new row's key to the caller.
 */
import { type DbResult, having, localDb } from '@/database'
import type { OpenableTool } from './openTool'
import { nextPlace, saveOrder } from './rowOrder'
import { refuse, type ServiceResult } from './serviceResult'
import { toolFields } from './toolFields'

export interface ToolGroupItem {
  _cid: string
  group_cid: string
  tool_id: number | null
  name: string
  icon: string
  path: string
  description: string
  background_color: string
  sort_order: number
  create_time: number
}

export interface ToolGroup {
  _cid: string
  name: string
  sort_order: number
  create_time: number
  update_time: number
  items: ToolGroupItem[]
}

interface Place {
  id: string
  sort_order: number
}

const GROUPS = 'user_tool_group'
const ITEMS = 'user_tool_group_item'
/**
 * Rows with the same `sort_order` fall back to the time they were made, so the order stays steady.
 */
const ORDER = { sort_order: 'ASC', create_time: 'ASC' } as const

/** What the database says stands in the log: the callers have words of their own for a failure. */
const answer = ({ ok }: DbResult<unknown>): ServiceResult => (ok ? { success: true } : refuse(''))

const withNewKey = (inserted: DbResult<string>): ServiceResult<{ _cid: string }> =>
  inserted.ok ? { success: true, _cid: inserted.data } : refuse('')

/** The user's own groups of tools. A path stands once in a group; each item keeps its own copy of the tool. */
export const toolGroupService = {
  async loadGroups(): Promise<ServiceResult<{ data: ToolGroup[] }>> {
    const groups = await localDb.select<Omit<ToolGroup, 'items'>>(GROUPS, { order: ORDER })
    const items = await localDb.select<ToolGroupItem>(ITEMS, { order: ORDER })
    if (!groups.ok) return refuse(groups.msg)
    if (!items.ok) return refuse(items.msg)
    // Filtering keeps the order of the select, so the items come out sorted within their group. An
    // item whose `group_cid` matches no group appears nowhere.
    const itemsOf = ({ _cid }: { _cid: string }) => items.data.filter(({ group_cid }) => group_cid === _cid)
    return { success: true, data: groups.data.map((group) => ({ ...group, items: itemsOf(group) })) }
  },

  async addGroup(name: string) {
    const now = Date.now()
    const added = await localDb.transaction(async (records) => {
      const sort_order = await nextPlace(records, GROUPS, 'sort_order')
      return records.insert(GROUPS, { name: name.trim(), sort_order, create_time: now, update_time: now })
    })
    return withNewKey(added)
  },

  renameGroup: async (_cid: string, name: string) =>
    answer(
      await localDb.update(GROUPS, {
        where: having('_cid', _cid),
        data: { name: name.trim(), update_time: Date.now() },
      }),
    ),

  removeGroup: async (_cid: string) =>
    answer(
      await localDb.transaction(async (records) => {
        // The items go before their group and in the same transaction, so that none is left
        // pointing to a group that is gone.
        await records.remove(ITEMS, { where: having('group_cid', _cid) })
        await records.remove(GROUPS, { where: having('_cid', _cid) })
      }),
    ),

  async addToolToGroup(group_cid: string, tool: OpenableTool): Promise<ServiceResult<{ _cid: string }>> {
    const fields = toolFields(tool)
    if (!fields.path) return refuse('工具路径为空')
    const added = await localDb.transaction(async (records) => {
      // Both conditions count together: the same path may stand in another group, but not twice in
      // this one.
      const where = [...having('group_cid', group_cid), ...having('path', fields.path)]
      const [known] = await records.select(ITEMS, { where, limit: 1 })
      // An empty string is the mark for "already there". The transaction still succeeds, and the
      // check after it tells this mark from the key of a new row and from a failure.
      if (known) return ''
      // Places are counted within this group, whereas `addGroup` counts over all groups.
      const sort_order = await nextPlace(records, ITEMS, 'sort_order', having('group_cid', group_cid))
      // `||` and not `??`: an id of 0 is stored as null too.
      const tool_id = fields.tool_id || null
      return records.insert(ITEMS, { ...fields, tool_id, group_cid, sort_order, create_time: Date.now() })
    })
    return added.data === '' ? refuse('该工具已在分组中') : withNewKey(added)
  },

  removeToolFromGroup: async (_cid: string) => answer(await localDb.remove(ITEMS, { where: having('_cid', _cid) })),

  /** All of these items get their new places, or none does. */
  updateToolSort: async (places: Place[]) => answer(await saveOrder(ITEMS, places)),

  /** All of these groups get their new places, or none does. */
  updateGroupSort: async (places: Place[]) => answer(await saveOrder(GROUPS, places, { update_time: Date.now() })),
}
