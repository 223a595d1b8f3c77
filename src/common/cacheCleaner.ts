import { storage } from '@/platform/storage'
import { toolCache } from './toolCache'

const APP_CACHE_KEYS = [
  'cached_home_tabs',
  'cached_home_tabs_time',
  'cached_active_tab_key',
  'cached_recent_tools',
  'favorite_active_tab',
  'tool_list_cache',
  'tool_sort_order',
  'cached_category_data',
  'cached_category_data_time',
  'cached_ranking_data_hot',
  'cached_ranking_data_latest',
  'cached_ranking_data_trending',
]

const USER_CACHE_KEYS = [
  'user_is_guest',
  'cached_user_info',
  'cached_user_info_ts',
  'cached_unread_count',
  'cached_unread_count_ts',
  /** Not only a cache: web addresses that the user typed himself exist nowhere else. */
  'cached_user_tab_prefs',
]

const CACHE_KEY_PREFIXES = ['cached_bookmark_store_', 'page_cache_']

/** Removes what the server can send again, and with `includeUser` what belongs to the signed-in user. */
export function clearAllAppCache({ includeUser = true } = {}): void {
  toolCache.clearCache()
  const named = includeUser ? [...APP_CACHE_KEYS, ...USER_CACHE_KEYS] : APP_CACHE_KEYS
  const prefixed = storage.keys().filter((key) => CACHE_KEY_PREFIXES.some((prefix) => key.startsWith(prefix)))
  for (const key of [...named, ...prefixed]) void storage.remove(key)
}
