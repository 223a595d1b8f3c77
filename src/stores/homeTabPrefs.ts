export interface MainTab {
  key: string
  type: string
  label?: string
  desc?: string
  ranking_type?: string
  tool_id?: number
  category_id?: number
  item_style?: string
  url?: string
  mandatory?: boolean
  enabled?: boolean
}

/** The user's own choice, as the tab manager stores it. */
export interface HomeTabPrefs {
  enabled: Record<string, boolean>
  order: string[]
  customTabs: MainTab[]
}

export interface HomeTabs {
  /** Everything on offer: the server's tabs and the user's own. */
  allTabs: MainTab[]
  prefEnabled: Record<string, boolean>
  prefOrder: string[]
  /** What the home page shows. */
  mainTabs: MainTab[]
}

/** The tab that always exists. */
export const LATEST_TAB: MainTab = { key: 'latest', label: '最新工具', type: 'ranking', ranking_type: 'latest' }

/** What the user can choose from when no server has ever answered. */
export const FALLBACK_TABS: MainTab[] = [
  LATEST_TAB,
  { key: 'funny', label: '趣图', type: 'subtool', tool_id: 100, category_id: 13, item_style: 'cover' },
  { key: 'creative', label: '文案', type: 'subtool', tool_id: 30, category_id: 0, item_style: 'default' },
]

export const isLatest = ({ key, type, ranking_type }: MainTab) =>
  key === 'latest' || (type === 'ranking' && ranking_type === 'latest')

/** Lays the user's choice over the server's tabs; a new tab of the server arrives last and switched off. */
export function applyHomeTabPrefs(serverTabs: MainTab[], prefs?: Partial<HomeTabPrefs>): HomeTabs {
  const allTabs = serverTabs.filter((tab) => tab && tab.type !== 'category')
  for (const tab of prefs?.customTabs ?? []) {
    if (tab.type !== 'category' && !allTabs.some(({ key }) => key === tab.key)) allTabs.push(tab)
  }
  if (!allTabs.some(isLatest)) allTabs.unshift({ ...LATEST_TAB })

  const keys = allTabs.map(({ key }) => key)
  const latest = allTabs.find(isLatest)?.key ?? LATEST_TAB.key
  const saved = Array.isArray(prefs?.order) ? prefs.order.filter((key) => keys.includes(key)) : null
  const isOn = ({ key, mandatory }: MainTab) =>
    !!mandatory || (saved ? !!prefs?.enabled?.[key] : [latest, 'funny', 'creative'].includes(key))

  const prefOrder = [...new Set([...(saved ?? [latest]), ...keys])]
  const prefEnabled = Object.fromEntries(allTabs.map((tab) => [tab.key, isOn(tab)]))
  const mainTabs = prefOrder.flatMap((key) => allTabs.find((tab) => tab.key === key && prefEnabled[key]) ?? [])
  return { allTabs, prefEnabled, prefOrder, mainTabs }
}

/** The choice that gives exactly these tabs. One that the known tabs lack is kept whole. */
export const prefsFor = (chosen: MainTab[], known: MainTab[]): HomeTabPrefs => ({
  enabled: Object.fromEntries(chosen.map(({ key }) => [key, true])),
  order: chosen.map(({ key }) => key),
  customTabs: chosen
    .filter(({ key }) => !known.some((tab) => tab.key === key))
    .map((tab) => ({ ...tab, enabled: true })),
})

/** The server's values win; what it no longer sends stays, be it a field or a tab. */
export function mergeTabs(cached: MainTab[], fresh: MainTab[]): MainTab[] {
  const merged = new Map<string, MainTab>()
  for (const tab of [...cached, ...fresh]) if (tab) merged.set(tab.key, { ...merged.get(tab.key), ...tab })
  return [...merged.values()]
}
