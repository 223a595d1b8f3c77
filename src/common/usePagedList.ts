import { ref, shallowRef } from 'vue'
import { page1CacheAge, readPage1Cache, writePage1Cache } from './page1Cache'

export interface ListPage<T> {
  items: T[]
  hasMore: boolean
}

/** The words of `vx-load-more`. */
export type ListStatus = 'more' | 'loading' | 'noMore' | 'error'

/** An entry of the server's, or a record of the user's. */
type Entry = { id: number | string } | { _cid: string }

export interface PagedListOptions<T> {
  /** Asks for a page, counted from 1, with the search and filters of this moment; null when it cannot be had. */
  load: (page: number) => Promise<ListPage<T> | null>
  /** Where the first page is kept for the next start; names the search and filters of this moment too. */
  cacheKey?: () => string
  /** How long a kept first page needs no quiet renewal, in ms. */
  freshFor?: number
  /** Lays a quietly renewed first page over the one shown; without it the new one replaces it. */
  merge?: (shown: T[], fresh: T[]) => T[]
}

/**
 * A list that loads page by page. After a change of search or filters call `clear` and `reload`; `reload` alone leaves
 * the entries in sight until the new ones are there.
 */
export function usePagedList<T extends Entry>(options: PagedListOptions<T>) {
  const { load, cacheKey, freshFor = 0, merge = (_, fresh) => fresh } = options
  const items = shallowRef<T[]>([])
  const status = ref<ListStatus>('more')
  let nextPage = 1
  /** Raised whenever what was asked before no longer counts. */
  let round = 0
  let renewedRound = -1

  async function loadNext(): Promise<void> {
    const asked = round
    const page = nextPage
    const key = cacheKey?.()
    status.value = 'loading'
    const found = await load(page)
    if (asked !== round) return
    if (!found) {
      status.value = 'error'
      return
    }
    status.value = found.hasMore ? 'more' : 'noMore'
    if (page === 1) items.value = found.items
    else if (found.items.length) items.value = withoutRepeats([...items.value, ...found.items])
    if (!found.items.length) return
    nextPage = page + 1
    if (page === 1 && key) writePage1Cache(key, found.items)
  }

  /** The first page anew, whatever was under way. */
  function reload(): Promise<void> {
    round++
    nextPage = 1
    return loadNext()
  }

  /** For the end of the list, and for a second try after a failure. */
  async function loadMore(): Promise<void> {
    if (status.value === 'more' || status.value === 'error') await loadNext()
  }

  function clear(): void {
    round++
    nextPage = 1
    items.value = []
    status.value = 'more'
  }

  /** Shows the kept first page at once and renews it, or loads it; a list that has entries or loads is left alone. */
  async function start(): Promise<void> {
    if (items.value.length || status.value === 'loading') return
    const kept = cacheKey && readPage1Cache<T>(cacheKey())
    if (!kept) return reload()
    items.value = kept
    nextPage = 2
    status.value = 'more'
    await renew()
  }

  /** Unseen: nothing changes when it fails, nor when the user has gone on to further pages. */
  async function renew(): Promise<void> {
    const key = cacheKey?.()
    if (renewedRound === round || (key && freshFor && page1CacheAge(key) <= freshFor)) return
    const asked = round
    renewedRound = asked
    const found = await load(1)
    if (renewedRound === asked) renewedRound = -1
    if (asked !== round || nextPage !== 2 || !found?.items.length) return
    items.value = merge(items.value, found.items)
    if (status.value !== 'loading') status.value = found.hasMore ? 'more' : 'noMore'
    if (key) writePage1Cache(key, items.value)
  }

  /** After the network has returned, say. */
  const refresh = () => (items.value.length ? renew() : start())

  return { items, status, start, refresh, reload, loadMore, clear }
}

/** An entry that moved down while the user read comes again with the next page: it keeps the place it had. */
function withoutRepeats<T extends Entry>(list: T[]): T[] {
  const seen = new Set<number | string>()
  const keyOf = (entry: Entry) => ('_cid' in entry ? entry._cid : entry.id)
  return list.filter((entry) => !seen.has(keyOf(entry)) && seen.add(keyOf(entry)))
}
