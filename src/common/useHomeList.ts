import { watch } from 'vue'
import type { HomeList } from './homeLists'
import { type PagedListOptions, usePagedList } from './usePagedList'

/** The list of a home tab: it paints from what was kept, at the start and whenever its search or filters change. */
export function useHomeList<T extends { id: number | string }>(
  list: () => HomeList<T>,
  options?: Pick<PagedListOptions<T>, 'freshFor' | 'merge'>,
) {
  const paged = usePagedList({ ...options, load: (page) => list().load(page), cacheKey: () => list().cacheKey })
  void paged.start()
  watch(
    () => list().cacheKey,
    () => {
      paged.clear()
      void paged.start()
    },
  )
  return paged
}
