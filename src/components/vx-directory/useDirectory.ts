/*
 * Loads a directory with one request and presents it as a paged list of a single page.
 * `useDirectory` starts the list at once and returns it without waiting, so entries may arrive
 * later.
 */
import { cacheKey } from '@/common/page1Cache'
import { type ApiResult, request } from '@/common/request'
import { usePagedList } from '@/common/usePagedList'
import { toast } from '@/platform/dialogs'

/** An entry of a directory of tools. */
export interface DirectoryTool {
  id: number
  name: string
  description?: string
  icon?: string
  color?: string
  cover_image?: string
  page_path?: string
  path?: string
}

export interface DirectoryGroup {
  id: number | string
  name: string
  icon: string
  color?: string
  tools: DirectoryTool[]
}

/** A directory comes whole; the one kept from last time shows until then. */
export function useDirectory<Reply, T extends { id: number | string }>(
  url: string,
  toEntry: (reply: Reply) => T,
  data: { tool_id?: number } = {},
) {
  async function load() {
    const reply: ApiResult<Reply[]> = await request({ url, data })
    if (reply.ok && Array.isArray(reply.data)) return { items: reply.data.map(toEntry), hasMore: false }
    // A failure is told only when there are no entries to show.
    if (!items.value.length) void toast(reply.msg || '获取失败')
    // Null stands for a failure; a directory without entries gives an empty `items` instead.
    return null
  }

  // The tool's id is part of the key, so lists from one address for different tools are kept
  // apart.
  const list = usePagedList<T>({ load, cacheKey: () => cacheKey('directory', `${url}_${data.tool_id ?? ''}`) })
  const { items } = list
  void list.start()
  return list
}
