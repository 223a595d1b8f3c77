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

const isLatest = ({ key, type, ranking_type }: MainTab) =>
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
