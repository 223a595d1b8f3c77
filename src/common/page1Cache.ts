import { storage } from '@/platform/storage'

/** Where a home tab keeps the first page of its list, for the next start to show at once. */
export const cacheKey = (kind: string, id: number | string) => `page_cache_${kind}_${id || ''}`

/** Whatever its age; an empty list counts as none. */
export function readPage1Cache<T>(key: string): T[] | undefined {
  const list = storage.get<T[]>(key)
  return Array.isArray(list) && list.length ? list : undefined
}

export function writePage1Cache(key: string, list: unknown[]): void {
  void storage.set(key, list)
  void storage.set(`${key}_time`, Date.now())
}

/** In ms; endless when nothing was written. */
export const page1CacheAge = (key: string) => Date.now() - (storage.get<number>(`${key}_time`) ?? -Infinity)
