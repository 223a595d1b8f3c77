/*
 * Runs `useCategories` with a mocked request while storage and the collapse cache are not mocked
 * here, so each build of the page starts from what the one before has kept.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { categoryCollapseCache } from '@/common/categoryCollapseCache'
import { request } from '@/common/request'
import { storage } from '@/platform/storage'
import { useCategories } from './categories'

// Vitest lifts this above the imports, so `useCategories` gets the mock as well.
vi.mock('@/common/request', () => ({ request: vi.fn() }))
vi.spyOn(console, 'warn').mockImplementation(() => {})

const HOUR = 60 * 60 * 1000

const category = (id: number, name: string, ...tools: object[]) => ({ id, name, tools })

const answer = (data: unknown) => vi.mocked(request).mockResolvedValue({ ok: true, data } as never)

beforeEach(async () => {
  // Clears the counted calls only; a mocked answer stays until the next one is set.
  vi.clearAllMocks()
  for (const key of storage.keys()) await storage.remove(key)
})

/** The page as it is built anew. */
async function show() {
  const page = useCategories()
  // Two at once: the second returns early while the first is running, so they count as one
  // request.
  await Promise.all([page.refresh(), page.refresh()])
  return { ...page, names: page.categories.value.map(({ name }) => name) }
}

test('a fresh catalogue is not asked for again; a newer one shows when the page is next built', async () => {
  answer([category(1, '旧', { id: 1, name: 'a', icon: 'x' }), category(2, '走')])
  expect((await show()).names).toEqual(['旧', '走'])
  await categoryCollapseCache.setState(1, true)
  await categoryCollapseCache.setState(2, true)
  // 23 hours are within the 24 for which a list counts as fresh.
  await storage.set('cached_category_data_time', Date.now() - 23 * HOUR)
  await show()
  expect(request).toHaveBeenCalledTimes(1)

  answer([category(1, '新', { id: 1, name: 'b' })])
  await storage.set('cached_category_data_time', Date.now() - 25 * HOUR)
  // The new list is fetched and stored, but the one on screen is not empty and therefore stays.
  expect((await show()).names).toEqual(['旧', '走'])
  // The icon is missing in the new answer and comes from the older list by merging.
  expect((await show()).categories.value).toEqual([category(1, '新', { id: 1, name: 'b', icon: 'x' })])
  // Category 2 is gone from the catalogue, so its collapse state was purged.
  expect([categoryCollapseCache.getState(1), categoryCollapseCache.getState(2)]).toEqual([true, false])
})

test('nothing to show is told apart from no answer, and asked for again', async () => {
  vi.mocked(request).mockResolvedValue({ ok: false, msg: '' } as never)
  const page = await show()
  expect(page.status.value).toBe('error')
  answer([])
  await page.load()
  expect(page.status.value).toBe('empty')
  answer([category(1, '有')])
  // An empty list is loaded again whatever its age.
  await page.refresh()
  expect(page.categories.value).toHaveLength(1)
})
