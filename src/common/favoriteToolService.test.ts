/*
 * Runs the favourites service against the local database and checks its answers, the stored rows
 * and the version counter. Each test starts from an emptied table and notes the version at that
 * moment, so `raised` counts just the changes made since. `load` and `add` go through the service
 * itself, and `load` throws on a failed read so that a failure can't pass for an empty list.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { localDb } from '@/database'
import { favoriteToolService as favorites } from './favoriteToolService'

vi.spyOn(console, 'error').mockImplementation(() => {})
vi.spyOn(console, 'warn').mockImplementation(() => {})

let version: number

beforeEach(async () => {
  // Undoes a `select` that an earlier test has replaced.
  vi.restoreAllMocks()
  await localDb.remove('home_favorite_tool', { where: [] })
  // The counter lives as long as the module and isn't reset between tests, so only the difference
  // means anything.
  version = favorites.getVersion()
})

const raised = () => favorites.getVersion() - version

async function load() {
  const found = await favorites.loadFavoriteTools()
  if (!found.success) throw new Error(found.message)
  return found.data
}

const add = (...names: string[]) =>
  Promise.all(names.map((name) => favorites.addFavoriteTool({ name, path: `/${name}` })))

test('favourites keep what their lists show, in the order of their adding, also when added at once', async () => {
  await favorites.addFavoriteTool({ id: 3, name: ' 古诗 ', page_path: ' /a ', color: '#102030', icon: 'x' })
  await add('b', 'c')
  // Without an id or colour of their own, b and c get 38 and the default colour. The places 2 and
  // 3 show that adds started together don't get the same one.
  expect(await load()).toMatchObject([
    { tool_id: 3, name: '古诗', path: '/a', background_color: '#102030', icon: 'x', sort: 1, is_pinned: 0 },
    { tool_id: 38, name: 'b', background_color: '#466cd9', sort: 2 },
    { tool_id: 38, name: 'c', sort: 3 },
  ])
  expect(raised()).toBe(3)
})

test('what cannot be a favourite is refused in words, and changes nothing', async () => {
  expect(await favorites.addFavoriteTool({ name: 'a', path: ' ' })).toEqual({
    success: false,
    message: '工具路径不能为空',
  })
  expect(await favorites.addFavoriteTool({ title: 'a', path: '/a' })).toEqual({
    success: false,
    message: '工具名称不能为空',
  })
  expect(await add('a', 'a')).toEqual([{ success: true }, { success: false, message: '该工具已收藏' }])
  expect(await favorites.addFavoriteTool({ name: 'x', page_path: '/a ' })).toMatchObject({ message: '该工具已收藏' })
  // Of all these attempts only the first add of 'a' was written.
  expect(raised()).toBe(1)
  expect([await favorites.checkPathIsFavorite(' /a'), await favorites.checkPathIsFavorite('/a?x=1')]).toMatchObject([
    { success: true, isFavorite: true },
    { success: true, isFavorite: false },
  ])
})

test('pinned favourites lead, and a batch is one change', async () => {
  await add('a', 'b', 'c', 'd')
  const [a, b, c, d] = (await load()).map(({ _cid }) => _cid)
  await favorites.togglePinTool(c, 1)
  await favorites.togglePinTool(d, 1)
  await favorites.updateToolsSort([d, c, b, a].map((id, sort) => ({ id, sort })))
  expect((await load()).map(({ name, sort }) => name + sort)).toEqual(['d0', 'c1', 'b2', 'a3'])
  // Four adds, two pins and one sorting; the sorting moved four rows but counts once.
  expect(raised()).toBe(7)
  await favorites.batchRemoveFavoriteTools([a, c])
  await favorites.removeFavoriteTool(b)
  expect((await load()).map(({ name }) => name)).toEqual(['d'])
  // One more for the batch of two, one more for the single removal.
  expect(raised()).toBe(9)
})

test('an order that cannot be written whole is not written, and says so', async () => {
  await add('a', 'b')
  const [a, b] = (await load()).map(({ _cid }) => _cid)
  // The second row names a field that the table lacks, so the first one, valid by itself, must not
  // stay written: a and b keep their places 1 and 2.
  const broken = [
    { id: b, sort: 0 },
    { id: a, sort: 1, nonsense: 1 },
  ]
  expect(await favorites.updateToolsSort(broken)).toMatchObject({ success: false })
  expect((await load()).map(({ name, sort }) => name + sort)).toEqual(['a1', 'b2'])
  expect(raised()).toBe(2)
})

test('a failed read is no empty list and no "not a favourite"', async () => {
  vi.spyOn(localDb, 'select').mockResolvedValue({ ok: false, msg: 'locked', data: null })
  expect(await favorites.loadFavoriteTools()).toEqual({ success: false, message: 'locked' })
  expect(await favorites.checkPathIsFavorite('/a')).toMatchObject({ success: false, isFavorite: false })
})

test('a restored backup counts as a change', () => {
  localDb.noteRestore()
  expect(raised()).toBe(1)
})
