/*
 * Keeps bookmarked sites and their types in two tables of the local database and lists both by
 * sort_order, then create_time. A site refers to its type by name and not by key, so a name that
 * another type bears is refused, and renaming or removing a type rewrites its sites in the same
 * transaction. Adding, changing and removing types go through changeTypes, which turns refusal,
 * failure and success into one result with a message; writes of sites hand on the database's own
 * result.
 */
import { nextPlace, saveOrder } from '@/common/rowOrder'
import { type DbResult, having, localDb, type Records } from '@/database'

export interface SiteBookmarkType {
  _cid: string
  /** Sites name their type by it. */
  name: string
  /** Of the Material font, like that of a site. */
  icon: string
  is_builtin: 0 | 1
  sort_order: number
  create_time: number
}

export interface SiteFields {
  name: string
  type: string
  icon: string
  /** Either colour is "#RRGGBB", or empty for the theme's. */
  icon_color: string
  bg_color: string
  url: string
}

export interface SiteBookmark extends SiteFields {
  _cid: string
  sort_order: number
  create_time: number
}

export type TypeFields = Pick<SiteBookmarkType, 'name' | 'icon'>

/** Takes the sites that have no other type; the type of this name cannot be deleted. */
export const FALLBACK_TYPE = '其他'

const BUILTIN_SITE_TYPES = [
  { name: '搜索', icon: 'search' },
  { name: '工具', icon: 'build' },
  { name: '资讯', icon: 'newspaper' },
  { name: '影音', icon: 'movie' },
  { name: '社交', icon: 'forum' },
  { name: '学习', icon: 'school' },
  { name: '购物', icon: 'shopping_bag' },
  { name: FALLBACK_TYPE, icon: 'apps' },
]

const TYPES = 'site_bookmark_type'
const SITES = 'site_bookmark'
const ORDER = { sort_order: 'ASC', create_time: 'ASC' } as const

const changed = () => ({ update_time: Date.now() })

function created() {
  const now = Date.now()
  return { create_time: now, update_time: now }
}

/**
 * Fills a whole row, so an update with an empty field writes its default too: a blank name becomes
 * '新网站'.
 */
const siteRow = (site: Partial<SiteFields>) => ({
  name: site.name?.trim() || '新网站',
  type: site.type || FALLBACK_TYPE,
  icon: site.icon || 'public',
  icon_color: site.icon_color || '',
  bg_color: site.bg_color || '',
  url: site.url || '',
  description: '',
})

const typeRow = ({ name, icon }: TypeFields) => ({ name: name.trim(), icon: icon || 'bookmark' })

const findType = async (records: Records, key: '_cid' | 'name', value: string): Promise<SiteBookmarkType | undefined> =>
  (await records.select<SiteBookmarkType>(TYPES, { where: having(key, value) }))[0]

/** Why the type with this key, or a new one, cannot bear the name. */
async function objection(records: Records, name: string, id = '') {
  if (!name) return '请输入类型名称'
  const bearer = await findType(records, 'name', name)
  // Saving a type under its present name finds the type itself, which is no clash.
  return bearer && bearer._cid !== id ? '类型已存在' : undefined
}

const moveSites = (records: Records, from: string, to: string) =>
  records.update(SITES, { where: having('type', from), data: { type: to, ...changed() } })

/** One transaction whose `work` may answer a reason to refuse. The message of the result is for the user. */
async function changeTypes(failed: string, work: (records: Records) => Promise<string | undefined>): Promise<DbResult> {
  // A refusal is an ordinary answer and does not fail the transaction, so `work` must return it
  // before its first write. `failed` is the message for when the transaction itself fails.
  const written = await localDb.transaction(work)
  const msg = written.ok ? written.data : failed
  return msg ? { ok: false, msg, data: null } : { ok: true, msg: '', data: null }
}

export const listSiteTypes = () => localDb.select<SiteBookmarkType>(TYPES, { order: ORDER })

/** Lists the types, which are the built-in ones whenever there were none. */
export async function ensureSiteTypes() {
  // The index becomes sort_order, so '搜索' gets 0 and the fallback 7.
  const rows = BUILTIN_SITE_TYPES.map((type, sort_order) => ({ ...type, is_builtin: 1, sort_order, ...created() }))
  await localDb.seedOnce(TYPES, rows)
  return listSiteTypes()
}

export const addSiteType = (fields: TypeFields) =>
  changeTypes('保存失败', async (records) => {
    const row = typeRow(fields)
    const refusal = await objection(records, row.name)
    if (refusal) return refusal
    // Read in the transaction of the insert, so that the place still fits when the row is written.
    const sort_order = await nextPlace(records, TYPES, 'sort_order', [], 0)
    await records.insert(TYPES, { ...row, is_builtin: 0, sort_order, ...created() })
  })

/** Its sites follow a new name. */
export const updateSiteType = (id: string, fields: TypeFields) =>
  changeTypes('保存失败', async (records) => {
    // Read before the update, since the sites can be found only by the old name.
    const old = await findType(records, '_cid', id)
    if (!old) return '类型不存在'
    const row = typeRow(fields)
    const refusal = await objection(records, row.name, id)
    if (refusal) return refusal
    await records.update(TYPES, { where: having('_cid', id), data: { ...row, ...changed() } })
    if (row.name !== old.name) await moveSites(records, old.name, row.name)
  })

export const removeSiteType = (id: string) =>
  changeTypes('删除失败', async (records) => {
    const type = await findType(records, '_cid', id)
    if (!type) return '类型不存在'
    if (type.name === FALLBACK_TYPE) return '「其他」为默认类型，不可删除'
    // The moved sites keep their numbers, so some may equal those of sites already there;
    // create_time then decides.
    await moveSites(records, type.name, FALLBACK_TYPE)
    await records.remove(TYPES, { where: having('_cid', id) })
  })

export const listSites = () => localDb.select<SiteBookmark>(SITES, { order: ORDER })

/**
 * Numbers run within a type, so sites of different types can share one.
 */
const placeIn = (records: Records, type: string) => nextPlace(records, SITES, 'sort_order', having('type', type), 0)

export const addSite = (fields: Partial<SiteFields>) =>
  localDb.transaction(async (records) => {
    const row = siteRow(fields)
    return records.insert(SITES, { ...row, sort_order: await placeIn(records, row.type), ...created() })
  })

/**
 * sort_order is left alone, also when the site changes its type.
 */
export const updateSite = (id: string, fields: SiteFields) =>
  localDb.update(SITES, { where: having('_cid', id), data: { ...siteRow(fields), ...changed() } })

export const removeSite = (id: string) => localDb.remove(SITES, { where: having('_cid', id) })

/** Skips the addresses that the type holds, in whatever letter case, and answers how many sites it wrote. */
export const importSites = (type: string, items: Pick<SiteFields, 'name' | 'url'>[]) =>
  localDb.transaction(async (records) => {
    const held = await records.select<SiteBookmark>(SITES, { where: having('type', type) })
    const known = new Set(held.map(({ url }) => url?.toLowerCase()))
    const first = await placeIn(records, type)
    const rows = items
      .filter(({ url }) => !known.has(url.toLowerCase()) && known.add(url.toLowerCase()))
      .map((item, index) => ({ ...siteRow({ ...item, type }), sort_order: first + index, ...created() }))
    if (rows.length) await records.batchInsert(rows.map((data) => ({ table: SITES, data })))
    return rows.length
  })

/**
 * Positions count from 0 in the given list alone, so a list of one type renumbers just that type.
 */
const places = (ids: string[]) => ids.map((id, sort_order) => ({ id, sort_order }))

export const sortSiteTypes = (ids: string[]) => saveOrder(TYPES, places(ids), changed())

export const sortSites = (ids: string[]) => saveOrder(SITES, places(ids), changed())
