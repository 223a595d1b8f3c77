/*
 * Runs the tool history against the local database and storage, with spies where a failure is
 * wanted. `used` writes rows straight into the table, past `addToolHistory`, so that a test can
 * set up repeated tools; `names` reads the list back in its order. The history remembers its
 * preparation at module level, so the tests call `noteRestore` whenever the old list must be moved
 * or repeats dropped again.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { localDb } from '@/database'
import { storage } from '@/platform/storage'
import type { OpenableTool } from './openTool'
import * as history from './toolHistory'

vi.spyOn(console, 'error').mockImplementation(() => {})

/** A restored backup is prepared like the history that the app finds at its start. */
beforeEach(async () => {
  vi.useRealTimers()
  // Spies on `localDb` from the test before have to go before the table is emptied.
  vi.restoreAllMocks()
  await localDb.execute('DELETE FROM tool_history')
  // Raises `restores`, at which the next call prepares afresh. Without it the promise of an
  // earlier test would be reused and no old list would be moved.
  localDb.noteRestore()
})

const used = (path: string, use_time: number, more = {}) =>
  localDb.insert('tool_history', { name: path, path, use_time, ...more })

const names = async (options?: Parameters<typeof history.listToolHistory>[0]) =>
  (await history.listToolHistory(options))?.map(({ name }) => name)

test('a tool stands once, with its last use, whatever shape it came in', async () => {
  let now = Date.now()
  const use = (tool: OpenableTool) => {
    // The clock goes on by one millisecond for each use, so no two uses share a `use_time`.
    vi.setSystemTime(++now)
    return history.addToolHistory(tool)
  }
  await use({ id: 7, name: '待办', page_path: '/tools/Todo/Todo', background_color: '#5B7CFA' })
  await use({ id: 9, name: '古诗', page_path: 'https://a.test/?show=1', color: '#102030' })
  const [, first] = (await history.listToolHistory()) ?? []
  await Promise.all([
    use({ path: '/tools/Days/Days', tool_id: 'x', description: '纪念日' }),
    use({ path: ' /tools/Todo/Todo', tool_id: 7, name: '待办' }),
  ])
  const rows = (await history.listToolHistory()) ?? []
  expect(rows.map(({ tool_id, name, background_color }) => [tool_id, name, background_color])).toEqual([
    [7, '待办', '#466cd9'],
    [0, '未知工具', '#466cd9'],
    [9, '古诗', '#102030'],
  ])
  // A use inserts a new row and removes the older ones of that path, so the key changes as well.
  expect(rows[0]._cid).not.toBe(first._cid)
  expect(await history.recentTools(1)).toEqual([
    { id: 7, name: '待办', icon: '', path: '/tools/Todo/Todo', description: '', background_color: '#466cd9' },
  ])
})

test('the list of an older version moves over in its order, and goes only when it has arrived', async () => {
  // Null and the empty object have no path and are dropped. The others get times that fall with
  // their index, `now` for a and `now - 2` for b, which keeps a first.
  await storage.set('cached_recent_tools', [{ name: 'a', path: '/a' }, null, { title: 'b', page_path: '/b' }, {}])
  const refused = vi.spyOn(localDb, 'batchInsert').mockResolvedValue({ ok: false, msg: 'disk full', data: null })
  expect(await names()).toEqual([])
  expect(storage.get('cached_recent_tools')).toHaveLength(4)

  refused.mockRestore()
  // The failed attempt counts as the preparation of this run; a noted restore is what starts
  // another.
  localDb.noteRestore()
  expect(await names()).toEqual(['a', 'b'])
  expect(storage.get('cached_recent_tools')).toBeUndefined()
})

test('of repeated tools the newest use stays, after a restored backup too', async () => {
  // The newest use is neither the first nor the last one inserted, so the order of insertion
  // cannot decide.
  for (const time of [3, 5, 4]) await used('/a', time, { name: `a${time}` })
  await used('/b', 1)
  expect(await names()).toEqual(['a5', '/b'])
  // This repeat comes after the preparation and stays in the table until the next one.
  await used('/b', 9, { name: 'b9' })
  localDb.noteRestore()
  expect(await names()).toEqual(['b9', 'a5'])
})

test('pages go on where the shown rows end; a search looks at names and descriptions', async () => {
  for (let time = 1; time <= 45; time++) await used(`/${time}`, time, { description: time % 9 ? '' : 'Nine' })
  expect([await names(), await names({ offset: 20 }), await names({ offset: 40 })].map((page) => page?.length)).toEqual(
    [20, 20, 5],
  )
  // Of 45 rows, the newest first, offset 44 leaves the one with time 1.
  expect(await names({ offset: 44 })).toEqual(['/1'])
  expect(await names({ keyword: ' nINE ' })).toEqual(['/45', '/36', '/27', '/18', '/9'])
  // With a keyword the offset counts matches, not rows: of five matches the fifth remains.
  expect(await names({ keyword: 'nine', offset: 4 })).toEqual(['/9'])
  // The search compares plain text, so a percent sign is no wildcard.
  expect(await names({ keyword: '%' })).toEqual([])
})

test('a cleared history stays empty, and one that cannot be read is not an empty one', async () => {
  await storage.set('cached_recent_tools', [{ name: 'a', path: '/a' }])
  // Clearing prepares first: the old list moves into the table and is deleted with it. Otherwise
  // the next read would bring "a" back.
  expect((await history.clearToolHistory()).ok).toBe(true)
  expect(await names()).toEqual([])
  await used('/a', 1)
  const [recent] = await history.recentTools()
  // A failed read gives null from the list, while `recentTools` falls back to the answer it stored
  // one call earlier.
  vi.spyOn(localDb, 'select').mockResolvedValue({ ok: false, msg: 'locked', data: null })
  expect(await history.listToolHistory()).toBeNull()
  expect(await history.recentTools()).toEqual([recent])
})
