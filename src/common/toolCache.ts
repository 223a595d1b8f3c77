import { storage } from '@/platform/storage'
import { request } from './request'

/** A tool as the catalogue, the caches and the lists hand it on. */
export interface ToolRecord {
  id: number
  name: string
  icon: string
  description: string
  keywords: string
  background_color: string
  page_path: string
  cover_image: string
  category_id: number
  use_count: number
}

/** Why the last list fell short: nothing usable, no answer, or no answer but the stored list served. */
export type ToolCacheError = 'empty' | 'network' | 'stale'

const LIST = 'app_all_tools'
const TIME = 'app_all_tools_time'
const FRESH_FOR = 3 * 60 * 60 * 1000

let lastError: ToolCacheError | null = null

const storedTools = () => storage.get<ToolRecord[]>(LIST) ?? []

const getCacheTime = () => storage.get<number>(TIME) ?? 0

const toRecord = (entry: Partial<ToolRecord> & { path?: string }): ToolRecord => ({
  id: entry.id ?? 0,
  name: entry.name || '未命名工具',
  icon: entry.icon || 'ic_fluent_apps_24_filled',
  description: entry.description || '',
  keywords: entry.keywords || '',
  background_color: entry.background_color || '#466cd9',
  page_path: entry.page_path || entry.path || '',
  cover_image: entry.cover_image || '',
  category_id: entry.category_id || 0,
  use_count: entry.use_count || 0,
})

/** Null when the server could not be asked. A list without a usable tool never replaces the stored one. */
async function fetchTools(): Promise<ToolRecord[] | null> {
  const reply = await request<Partial<ToolRecord>[] | { list?: Partial<ToolRecord>[] } | null>({
    url: '/api/v1/tool/list',
    silent: true,
  })
  if (!reply.ok) return null
  const entries = Array.isArray(reply.data) ? reply.data : (reply.data?.list ?? [])
  const tools = entries.map(toRecord).filter(({ page_path, name }) => page_path.trim() && name.trim())
  if (tools.length) {
    void storage.set(LIST, tools)
    void storage.set(TIME, Date.now())
  }
  return tools
}

/** The server's whole tool list: the stored one at once, renewed in the background when it is old. */
export const toolCache = {
  async getTools(forceRefresh = false): Promise<ToolRecord[]> {
    lastError = null
    const stored = storedTools()
    if (stored.length && !forceRefresh) {
      if (Date.now() - getCacheTime() > FRESH_FOR) void fetchTools()
      return stored
    }
    const tools = await fetchTools()
    if (tools?.length) return tools
    lastError = tools ? 'empty' : stored.length ? 'stale' : 'network'
    return tools ?? stored
  },

  getLastError: () => lastError,

  hasCache: () => storedTools().length > 0,

  getCacheTime,

  clearCache(): void {
    lastError = null
    void storage.remove(LIST)
    void storage.remove(TIME)
  },
}
