import { ref, shallowRef } from 'vue'
import { request } from '@/common/request'
import { tokenStore } from '@/common/tokenStore'
import { storage } from '@/platform/storage'
import { applyHomeTabPrefs, FALLBACK_TABS, type HomeTabPrefs, type MainTab, mergeTabs, prefsFor } from './homeTabPrefs'

const FRESH_FOR = 30 * 60 * 1000

function storedPrefs(): Partial<HomeTabPrefs> | undefined {
  try {
    return JSON.parse(storage.get<string>('cached_user_tab_prefs') ?? 'null') ?? undefined
  } catch {
    return undefined
  }
}

const cachedTabs = () => storage.get<MainTab[]>('cached_home_tabs') ?? []

function cacheTabs(tabs: MainTab[]): void {
  void storage.set('cached_home_tabs', tabs)
  void storage.set('cached_home_tabs_time', Date.now())
}

/** What the user's choice is made from. */
function knownTabs(): MainTab[] {
  const cached = cachedTabs()
  return cached.length ? cached : FALLBACK_TABS
}

const requestTabs = () => request<MainTab[]>({ url: '/api/v1/tool/home-tabs', silent: true })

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
    const cached = cachedTabs()
    return !!cached.length && showTabs(cached)
  }

  async function loadHomeTabs(force: boolean): Promise<{ tabsChanged: boolean }> {
    const { session } = tokenStore
    const hasCache = !!cachedTabs().length
    const isFresh = Date.now() - (storage.get<number>('cached_home_tabs_time') ?? 0) <= FRESH_FOR
    if (hasCache && isFresh && !force) return { tabsChanged: showCachedTabs() }

    const reply = await requestTabs()
    if (session !== tokenStore.session) return loadHomeTabs(true)
    if (!reply.ok) {
      if (!hasCache && !mainTabs.value.length) homeTabsError.value = true
      return { tabsChanged: showCachedTabs() }
    }
    if (!Array.isArray(reply.data)) return { tabsChanged: false }
    cacheTabs(reply.data)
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

  /** Before the user chooses: adds the server's tabs to the known ones, and leaves him some whatever it answers. */
  async function fetchTabs(): Promise<void> {
    const { session } = tokenStore
    const reply = await requestTabs()
    if (session !== tokenStore.session) return
    if (reply.ok && Array.isArray(reply.data) && reply.data.length) cacheTabs(mergeTabs(cachedTabs(), reply.data))
    showTabs(knownTabs())
  }

  /** Makes these the home tabs, at once. Answers false when the browser refused to keep them: the old ones are back. */
  async function persistPrefs(chosen: MainTab[]): Promise<boolean> {
    const known = knownTabs()
    const prefs = prefsFor(chosen, applyHomeTabPrefs(known).allTabs)
    const saving = storage.set('cached_user_tab_prefs', JSON.stringify(prefs))
    void storage.set('cached_home_tabs', known)
    showTabs(known)
    markTabsDirty()
    const isSaved = await saving
    if (!isSaved) showTabs(knownTabs())
    return isSaved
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
    fetchTabs,
    persistPrefs,
    clearHomeTabs,
    markTabsDirty,
    restoreHomeActiveTab,
    saveHomeActiveTab,
  }
}
