import { cacheKey } from './page1Cache'
import { request } from './request'
import type { ToolRecord } from './toolCache'
import type { ListPage } from './usePagedList'

/** What a home tab lists: where its first page is kept, and how a page is had. */
export interface HomeList<T> {
  cacheKey: string
  load: (page: number) => Promise<ListPage<T> | null>
}

/** An entry of a tool that is a directory of further ones. */
export interface SubTool {
  id: number
  name: string
  description: string
  icon: string
  color: string
  cover_image: string
  page_path: string
}

/** A collection of websites that a user shares with everybody. */
export interface StoreBookmarkItem {
  id: string
  title: string
  description?: string
  icon?: string
  author?: { name?: string; logo?: string }
  website_count: number
  view_count: number
  use_count: number
}

const PAGE_SIZE = 20

/** `type`: "latest", "hot", "trending" or "random". */
export const rankingList = (type = 'latest'): HomeList<ToolRecord> => ({
  cacheKey: cacheKey('rank', type),
  async load(page) {
    const data = await ask<{ list?: ToolRecord[] }>('/api/v1/tool/tool-list', { type, page, limit: PAGE_SIZE })
    return data && pageOf(data.list, (data.list?.length ?? 0) >= PAGE_SIZE)
  },
})

/** All tools of a category come at once. */
export const categoryList = (id: number): HomeList<ToolRecord> => ({
  cacheKey: cacheKey('catdetail', id),
  async load() {
    const tools = await ask<ToolRecord[]>(`/api/v1/tool/category/${id}/tools`)
    return Array.isArray(tools) ? pageOf(tools, false) : null
  },
})

/** `category` 0 stands for all of them. */
export const subToolList = (toolId: number, category = 0, keyword = ''): HomeList<SubTool> => ({
  cacheKey: cacheKey('subtool', `${toolId}_${category}_${keyword}`),
  async load(page) {
    const data = await ask<{ list?: SubTool[]; pages?: number }>('/tool/sub-tool/tools-paged', {
      tool_id: toolId,
      page,
      pageSize: PAGE_SIZE,
      ...(category && { category_id: category }),
      ...(keyword.trim() && { keyword: keyword.trim() }),
    })
    return Array.isArray(data?.list) ? pageOf(data.list, page < (data.pages ?? 0)) : null
  },
})

export type StoreOrder = 'popular' | 'latest' | 'mostUsed'

export const bookmarkStoreList = (sortBy: StoreOrder, keyword = ''): HomeList<StoreBookmarkItem> => ({
  cacheKey: `cached_bookmark_store_p1_${sortBy}_${keyword}`,
  async load(page) {
    const data = await ask<{ list?: StoreBookmarkItem[]; pages?: number }>('/tool/bookmark-share/store', {
      page,
      pageSize: 10,
      keyword,
      sortBy,
    })
    return data && pageOf(data.list, page < (data.pages ?? 1))
  },
})

const pageOf = <T>(items: T[] = [], hasMore: boolean): ListPage<T> => ({ items, hasMore })

/** Says nothing to the user: the list itself shows what is missing. */
async function ask<T>(url: string, data?: Record<string, unknown>): Promise<T | null> {
  const reply = await request<T | null>({ url, data, silent: true })
  if (!reply.ok) console.warn('加载列表失败:', url, reply.msg)
  return reply.ok ? reply.data : null
}
