import { ref, shallowRef } from 'vue'
import { categoryCollapseCache } from '@/common/categoryCollapseCache'
import { mergeToolLists } from '@/common/mergeToolLists'
import { page1CacheAge, readPage1Cache, writePage1Cache } from '@/common/page1Cache'
import { request } from '@/common/request'
import type { ToolRecord } from '@/common/toolCache'

export interface CategoryGroup {
  id: number
  name: string
  tools: ToolRecord[]
}

const KEY = 'cached_category_data'
const FRESH_FOR = 24 * 60 * 60 * 1000

/** A category and its tools keep the fields that only the older list has. */
function mergeCategories(old: CategoryGroup[], fresh: CategoryGroup[]): CategoryGroup[] {
  const known = new Map(old.map((category) => [category.id, category]))
  return fresh.map((category) => {
    const before = known.get(category.id)
    return { ...before, ...category, tools: mergeToolLists(before?.tools ?? [], category.tools ?? []) }
  })
}

/**
 * The catalogue by category. What is on screen stays as it is: a newer list is kept and shown when the page is built
 * the next time.
 */
export function useCategories() {
  const categories = shallowRef(readPage1Cache<CategoryGroup>(KEY) ?? [])
  const status = ref<'loading' | 'empty' | 'error'>('loading')
  let isRunning = false

  async function load(): Promise<void> {
    if (isRunning) return
    isRunning = true
    status.value = 'loading'
    const reply = await request<CategoryGroup[]>({ url: '/api/v1/tool/category/list', silent: true })
    isRunning = false
    if (!reply.ok || !Array.isArray(reply.data)) {
      console.warn('获取分类列表失败:', reply.msg)
      status.value = 'error'
      return
    }
    const merged = mergeCategories(categories.value, reply.data)
    writePage1Cache(KEY, merged)
    categoryCollapseCache.purgeStaleIds(merged.map(({ id }) => id))
    status.value = 'empty'
    if (!categories.value.length) categories.value = merged
  }

  /** Each time the page is shown, and when the network is back. */
  async function refresh(): Promise<void> {
    if (!categories.value.length || page1CacheAge(KEY) > FRESH_FOR) await load()
  }

  return { categories, status, load, refresh }
}
