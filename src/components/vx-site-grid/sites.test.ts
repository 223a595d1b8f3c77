/*
 * Runs the store and useSites against localDb, with triggers that make chosen writes fail, to show
 * that a change is undone as a whole. Each test starts from the built-in types and no sites. The
 * helpers turn rows into short texts, so '工具a0' is site a of type 工具 at place 0.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { localDb } from '@/database'
import * as store from './siteBookmarkStore'
import { ALL_TYPES, useSites } from './useSites'

vi.spyOn(console, 'warn').mockImplementation(() => {})
vi.spyOn(console, 'error').mockImplementation(() => {})

beforeEach(async () => {
  // The trigger goes first, as one that refuses deletes would stop the clean-up.
  await localDb.execute([
    'DROP TRIGGER IF EXISTS refusal',
    'DELETE FROM site_bookmark',
    'DELETE FROM site_bookmark_type',
  ])
  // Two calls at once: the types must still be there a single time.
  await Promise.all([store.ensureSiteTypes(), store.ensureSiteTypes()])
})

const refuse = (write: string) =>
  localDb.execute(`CREATE TRIGGER refusal BEFORE ${write} BEGIN SELECT RAISE(ABORT, 'disk full'); END`)

const types = async () => (await store.listSiteTypes()).data ?? []
const typeNames = async () => (await types()).map(({ name }) => name).join(' ')
const idOf = async (name: string) => (await types()).find((type) => type.name === name)?._cid ?? ''
const sites = async () => (await store.listSites()).data?.map(({ type, name, sort_order }) => type + name + sort_order)
const named = (name: string) => ({ name, icon: '' })
const importTo = (type: string, ...names: string[]) =>
  store.importSites(
    type,
    names.map((name) => ({ name, url: `https://${name}.com` })),
  )

test('the built-in types come once, and a name is borne by one type', async () => {
  expect((await store.addSiteType(named(' all '))).ok).toBe(true)
  expect(await typeNames()).toBe('搜索 工具 资讯 影音 社交 学习 购物 其他 all')
  const refusals = [
    await store.addSiteType(named(' ')),
    await store.addSiteType(named('all')),
    await store.updateSiteType(await idOf('all'), named('工具')),
    await store.updateSiteType('gone', named('新')),
    await store.removeSiteType(await idOf('其他')),
  ]
  expect(refusals.map(({ ok, msg }) => ok || msg)).toEqual([
    '请输入类型名称',
    '类型已存在',
    '类型已存在',
    '类型不存在',
    '「其他」为默认类型，不可删除',
  ])
  expect((await store.updateSiteType(await idOf('all'), named('all'))).ok).toBe(true)
})

test('sites follow their type to a new name, and to the fallback when it goes', async () => {
  await importTo('工具', 'a', 'b')
  await store.addSite({ name: 'c', type: '学习' })
  await store.updateSiteType(await idOf('工具'), named('利器'))
  await store.removeSiteType(await idOf('学习'))
  // a and c are both 0 in their own types, and a was added first, so it leads; b has 1.
  expect(await sites()).toEqual(['利器a0', '其他c0', '利器b1'])
})

// Renaming writes the type first and then its sites, removing does the reverse; each trigger hits
// the later write.
test.each([
  ['UPDATE ON site_bookmark', async () => store.updateSiteType(await idOf('工具'), named('利器')), '保存失败'],
  ['DELETE ON site_bookmark_type', async () => store.removeSiteType(await idOf('工具')), '删除失败'],
])('when the second write fails (%s), the first is undone', async (write, change, msg) => {
  await importTo('工具', 'a')
  await refuse(write)
  expect(await change()).toMatchObject({ ok: false, msg })
  expect(await typeNames()).toContain('工具')
  expect(await sites()).toEqual(['工具a0'])
})

test('an import skips what its type holds, and a failed one is no import of nothing', async () => {
  await importTo('搜索', 'b')
  await store.addSite({ name: 'a', url: 'https://A.com', type: '工具' })
  // 'a' is held as A.com and 'B' repeats 'b'; the 'b' of 搜索 does not count here, which leaves two.
  expect((await importTo('工具', 'a', 'b', 'B', 'c')).data).toBe(2)
  expect(await sites()).toEqual(['搜索b0', '工具a0', '工具b1', '工具c2'])
  await refuse('INSERT ON site_bookmark')
  // c is held already, so nothing is inserted and the trigger stays quiet.
  expect(await importTo('工具', 'c')).toMatchObject({ ok: true, data: 0 })
  expect((await importTo('工具', 'd')).ok).toBe(false)
})

test('matches ordered under a search keep the places that they held; an order that fails is undone', async () => {
  await importTo('工具', 'a', 'x1', 'b', 'x2')
  await importTo('学习', 'c', 'x3')
  const grid = useSites()
  const shown = () => grid.sites.value.map(({ name }) => name).join(' ')
  await grid.loadData()
  expect(shown()).toBe('a c x1 x3 b x2')

  grid.keyword.value = ' X'
  // The matches x1, x3 and x2 stand third, fourth and sixth; reversed, they fill these same
  // places.
  expect(await grid.orderSites(grid.visibleSites.value.toReversed())).toBe(true)
  expect(shown()).toBe('a c x2 x3 b x1')

  // b does not match, but under a search the whole list is numbered, so b is written too.
  await refuse("UPDATE ON site_bookmark WHEN NEW.name = 'b'")
  expect(await grid.orderSites(grid.visibleSites.value.toReversed())).toBe(false)
  expect(shown()).toBe('a c x2 x3 b x1')
})

test('the selection falls back to all sites when its type has gone', async () => {
  const grid = useSites()
  await grid.loadData()
  grid.currentType.value = '学习'
  expect(grid.defaultTypeName.value).toBe('学习')
  await store.removeSiteType(await idOf('学习'))
  await grid.loadData()
  // With no type selected, a new site goes to the first type, 搜索.
  expect([grid.currentType.value, grid.defaultTypeName.value]).toEqual([ALL_TYPES, '搜索'])
})
