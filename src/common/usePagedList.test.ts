/*
 * Tests the paged list by deciding when and in what order its requests are answered. `listWith`
 * gathers the requests in `asked` without answering them, and `shown` sums up the ids and the
 * status in one string, such as "1,2,3 more". That makes overlapping requests, late answers and
 * failures repeatable without a real server.
 */
import { beforeEach, expect, test } from 'vitest'
import { storage } from '@/platform/storage'
import { writePage1Cache } from './page1Cache'
import { type ListPage, usePagedList } from './usePagedList'

type Answer = ListPage<{ id: number }> | null

const pageOf = (ids: number[], hasMore = true): Answer => ({ items: ids.map((id) => ({ id })), hasMore })

/** A list whose server answers when the test says so: `asked[n]` is the n-th request. */
function listWith(options: { cacheKey?: () => string; freshFor?: number } = {}) {
  const asked: { page: number; answer: (with_: Answer) => Promise<void> }[] = []
  const list = usePagedList({
    ...options,
    load: (page) =>
      new Promise<Answer>((done) => {
        asked.push({
          page,
          async answer(found) {
            done(found)
            // Waits for one timer turn, so that the list has taken in the answer before the test
            // looks at it.
            await new Promise((settled) => setTimeout(settled))
          },
        })
      }),
  })
  const shown = () => `${list.items.value.map(({ id }) => id).join()} ${list.status.value}`
  return { ...list, asked, shown }
}

beforeEach(async () => {
  for (const key of storage.keys()) await storage.remove(key)
})

test('pages join without repeats, and the number rises only when one has come', async () => {
  const { reload, loadMore, asked, shown } = listWith()
  void reload()
  // The first page is still on its way, so this call sends no request.
  void loadMore()
  expect(asked).toHaveLength(1)
  await asked[0].answer(pageOf([1, 2, 3]))
  void loadMore()
  await asked[1].answer(null)
  expect(shown()).toBe('1,2,3 error')
  void loadMore()
  // Item 3 came with the first page already and is not shown twice.
  await asked[2].answer(pageOf([3, 4], false))
  expect(shown()).toBe('1,2,3,4 noMore')
  void loadMore()
  // Page 2 is asked for again because its first attempt failed; after "noMore" there is no further
  // request.
  expect(asked.map(({ page }) => page)).toEqual([1, 2, 2])
})

test('the newest request wins, however late the older ones answer', async () => {
  const { reload, loadMore, clear, asked, shown } = listWith()
  void reload()
  // `clear` gives up the running request, so the second `reload` sends one of its own. The first
  // one's late answer is then ignored.
  clear()
  void reload()
  await asked[1].answer(pageOf([10]))
  await asked[0].answer(pageOf([1]))
  expect(shown()).toBe('10 more')

  void loadMore()
  void reload()
  await asked[2].answer(pageOf([11]))
  // The overtaken page adds nothing and does not end the loading state, which belongs to the newer
  // request.
  expect(shown()).toBe('10 loading')
  await asked[3].answer(null)
  expect(shown()).toBe('10 error')
  void loadMore()
  // A failed reload keeps the old items on show, but `loadMore` then starts over at page 1, and
  // its answer replaces them.
  expect(asked[4].page).toBe(1)
  await asked[4].answer(pageOf([20]))
  expect(shown()).toBe('20 more')
})

test('a kept first page shows at once and is renewed, unless the user has gone on', async () => {
  writePage1Cache('kept', [{ id: 1 }, { id: 2 }])
  const { start, refresh, loadMore, asked, shown } = listWith({ cacheKey: () => 'kept' })
  void start()
  // A second start sends nothing: the next request in `asked` is the one from `refresh`.
  void start()
  expect(shown()).toBe('1,2 more')
  await asked[0].answer(pageOf([3, 1]))
  expect(shown()).toBe('3,1 more')
  expect(storage.get('kept')).toEqual([{ id: 3 }, { id: 1 }])

  void refresh()
  await asked[1].answer(null)
  void refresh()
  void loadMore()
  await asked[3].answer(pageOf([4], false))
  // The user has loaded page 2 meanwhile, so the late first page is dropped; it would take the
  // place of the items already joined.
  await asked[2].answer(pageOf([9]))
  expect(shown()).toBe('3,1,4 noMore')
})

test('a page kept a moment ago is not asked for again where that is good enough', async () => {
  writePage1Cache('kept', [{ id: 1 }])
  const { start, asked, shown } = listWith({ cacheKey: () => 'kept', freshFor: 1000 })
  // Nobody answers a request here, so this await also shows that `start` does not wait for one.
  await start()
  expect([shown(), asked]).toEqual(['1 more', []])
})
