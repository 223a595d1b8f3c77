import type { HomeList } from '@/common/homeLists'
import { page1CacheAge, writePage1Cache } from '@/common/page1Cache'
import type { MainTab } from '@/stores/homeTabPrefs'
import { TAB_KINDS } from './tabKinds'

/** In ms: a page that young needs no second look. */
const YOUNG = 60_000

/** Fetches what each tab shows first, so that its first visit paints at once; two requests at a time, in tab order. */
export async function prewarmTabCaches(tabs: MainTab[]): Promise<void> {
  const lists = tabs
    .flatMap((tab) => TAB_KINDS[tab.type]?.list?.(tab) ?? [])
    .filter(({ cacheKey }) => page1CacheAge(cacheKey) > YOUNG)

  async function work(): Promise<void> {
    const list: HomeList<unknown> | undefined = lists.shift()
    if (!list) return
    const page = await list.load(1)
    if (page?.items.length) writePage1Cache(list.cacheKey, page.items)
    return work()
  }
  await Promise.all([work(), work()])
}
