/*
 * Loads the tool list page by page in one of three sort orders, and keeps the chosen order in
 * storage.
 */
import { request } from '@/common/request'
import type { ToolRecord } from '@/common/toolCache'
import type { ListPage } from '@/common/usePagedList'
import { storage } from '@/platform/storage'

const PAGE_SIZE = 10
const KEY = 'tool_list_sort'

export const SORTS = {
  latest: { text: '最新', icon: 'access_time' },
  hot: { text: '最热', icon: 'whatshot' },
  trending: { text: '飙升', icon: 'trending_up' },
}

export type Sort = keyof typeof SORTS

export type ListedTool = ToolRecord & { updated_at?: string }

export function storedSort(): Sort {
  const stored = storage.get<Sort>(KEY)
  // A stored value that is not a key of SORTS gives "latest"; inherited names such as "toString"
  // don't pass either.
  return stored && Object.hasOwn(SORTS, stored) ? stored : 'latest'
}

export const keepSort = (sort: Sort) => storage.set(KEY, sort)

export async function loadTools(type: Sort, keyword: string, page: number): Promise<ListPage<ListedTool> | null> {
  const words = keyword.trim()
  const reply = await request<{ list?: ListedTool[]; total?: number } | null>({
    url: '/api/v1/tool/tool-list',
    data: { type, page, limit: PAGE_SIZE, ...(words && { keyword: words }) },
  })
  // Null means the request failed, unlike a page with no items.
  if (!reply.ok || !reply.data) return null
  const { list = [], total = 0 } = reply.data
  // Pages count from 1: with 25 tools, page 2 gives 20 < 25 and more follows, page 3 gives 30 and
  // the list ends.
  return { items: list, hasMore: page * PAGE_SIZE < total }
}
