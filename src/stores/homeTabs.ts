import { ref, shallowRef } from 'vue'
import { request } from '@/common/request'
import { tokenStore } from '@/common/tokenStore'
import { storage } from '@/platform/storage'
import { applyHomeTabPrefs, type HomeTabPrefs, type MainTab } from './homeTabPrefs'

const FRESH_FOR = 30 * 60 * 1000

function storedPrefs(): Partial<HomeTabPrefs> | undefined {
  try {
    return JSON.parse(storage.get<string>('cached_user_tab_prefs') ?? 'null') ?? undefined
  } catch {
    return undefined
  }
}

/** The home tabs: the server's list merged with the user's choice. */
export function useHomeTabs() {
  const mainTabs = shallowRef<MainTab[]>([])
  const allTabs = shallowRef<MainTab[]>([])
  const prefEnabled = shallowRef<Record<string, boolean>>({})
  const prefOrder = shallowRef<string[]>([])
  /** The home page asks the server again the next time it shows. */
  const tabsDirty = ref(false)
  const homeTabsError = ref(false)
  let loading: Promise<{ tabsChanged: boolean }> | null = null

  /** Answers whether the home page has other tabs now; if not, it keeps its list and nothing redraws. */
  function showTabs(serverTabs: MainTab[]): boolean {
    const tabs = applyHomeTabPrefs(serverTabs, storedPrefs())
    allTabs.value = tabs.allTabs
    prefEnabled.value = tabs.prefEnabled
    prefOrder.value = tabs.prefOrder
    const keysOf = (list: MainTab[]) => list.map(({ key }) => key).join('\n')
    const changed = !mainTabs.value.length || keysOf(mainTabs.value) !== keysOf(tabs.mainTabs)
    if (changed) mainTabs.value = tabs.mainTabs
    return changed
  }

  function showCachedTabs(): boolean {
    const cached = storage.get<MainTab[]>('cached_home_tabs')
    return !!cached?.length && showTabs(cached)
  }

  async function loadHomeTabs(force: boolean): Promise<{ tabsChanged: boolean }> {
    const { session } = tokenStore
    const hasCache = !!storage.get<MainTab[]>('cached_home_tabs')?.length
    const isFresh = Date.now() - (storage.get<number>('cached_home_tabs_time') ?? 0) <= FRESH_FOR
    if (hasCache && isFresh && !force) return { tabsChanged: showCachedTabs() }

    const reply = await request<MainTab[]>({ url: '/api/v1/tool/home-tabs', silent: true })
    if (session !== tokenStore.session) return loadHomeTabs(true)
    if (!reply.ok) {
      if (!hasCache && !mainTabs.value.length) homeTabsError.value = true
      return { tabsChanged: showCachedTabs() }
    }
    if (!Array.isArray(reply.data)) return { tabsChanged: false }
    void storage.set('cached_home_tabs', reply.data)
    void storage.set('cached_home_tabs_time', Date.now())
    homeTabsError.value = false
    return { tabsChanged: showTabs(reply.data) }
  }

  /** One load at a time: whoever asks meanwhile gets its outcome. */
  function fetchHomeTabs(force = false): Promise<{ tabsChanged: boolean }> {
    loading ??= loadHomeTabs(force).finally(() => {
      loading = null
    })
    return loading
  }

  function clearHomeTabs(): void {
    mainTabs.value = []
    allTabs.value = []
    prefEnabled.value = {}
    prefOrder.value = []
  }

  function markTabsDirty(): void {
    tabsDirty.value = true
  }

  /** The place of the tab that was open last; 0 when it is gone. */
  function restoreHomeActiveTab(): number {
    const last = storage.get<string>('cached_active_tab_key')
    return Math.max(
      0,
      mainTabs.value.findIndex(({ key }) => key === last),
    )
  }

  function saveHomeActiveTab(key: string): void {
    if (key) void storage.set('cached_active_tab_key', key)
  }

  return {
    mainTabs,
    allTabs,
    prefEnabled,
    prefOrder,
    tabsDirty,
    homeTabsError,
    showCachedTabs,
    fetchHomeTabs,
    clearHomeTabs,
    markTabsDirty,
    restoreHomeActiveTab,
    saveHomeActiveTab,
  }
}
