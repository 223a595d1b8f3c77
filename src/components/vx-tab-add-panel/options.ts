/*
 * Fetches the tabs a user can add and shapes them into titled groups whose options share one row
 * form. The server's tabs go through optionGroups, which filters them by keyword here; for web
 * tools the keyword is sent with the request for a page, and webToolGroup shows what came back
 * unfiltered. A typed address becomes a tab through customTab. Nothing is kept between calls, so
 * the caller holds the answers, the page and the keyword.
 */
import { request } from '@/common/request'
import { isLatest, LATEST_TAB, type MainTab } from '@/stores/homeTabPrefs'
import { builtinIcon, rankingIcon } from './tabIcons'

const PAGE_SIZE = 20

export interface TabOptions {
  builtin?: MainTab[]
  ranking?: MainTab[]
  category_detail?: MainTab[]
}

export interface WebTool {
  id: number
  name: string
  page_path: string
  description?: string
}

interface WebviewToolPage {
  list?: WebTool[]
  total?: number
}

export interface WebPage {
  tools: WebTool[]
  page: number
  pages: number
}

/** A tab on offer, as its row shows it. */
export interface Option {
  tab: MainTab
  icon: string
  note: string
}

export interface OptionGroup {
  title: string
  icon: string
  options: Option[]
}

export const fetchOptions = () => request<TabOptions | null>({ url: '/api/v1/tool/tab-options', silent: true })

export async function loadWebviewTools(page: number, keyword: string) {
  const data = { page, limit: PAGE_SIZE, keyword }
  const reply = await request<WebviewToolPage | null>({ url: '/api/v1/tool/webview-tools', data, silent: true })
  if (!reply.ok || !reply.data) return { ok: false } as const
  const { list, total } = reply.data
  // A missing total counts as 0 and gives 0 pages; 41 tools at 20 a page give Math.ceil(2.05) = 3.
  return { ok: true, data: { tools: list ?? [], page, pages: Math.ceil((total ?? 0) / PAGE_SIZE) } } as const
}

/**
 * An empty or blank keyword fits every tab, since each text includes the empty string.
 */
const matchKw = ({ label = '', desc = '', key }: MainTab, keyword: string) =>
  `${label} ${desc} ${key}`.toLowerCase().includes(keyword.trim().toLowerCase())

/** The server's own tabs that fit the keyword. The latest tools are on offer whatever it has answered. */
export function optionGroups(options: TabOptions | null, keyword: string): OptionGroup[] {
  const offer = (tabs: MainTab[], note: string, iconOf: (tab: MainTab) => string) =>
    tabs.filter((tab) => matchKw(tab, keyword)).map((tab) => ({ tab, icon: iconOf(tab), note: tab.desc || note }))

  const builtin = options?.builtin?.filter(({ key }) => key !== 'category') ?? []
  const given = options?.ranking ?? []
  // The added entry goes first and passes the same keyword filter, so a search can still hide it.
  const ranking = given.some(isLatest) ? given : [{ ...LATEST_TAB, desc: '最新上线的工具' }, ...given]
  const folder = 'ic_fluent_folder_24_filled'
  return [
    { title: '功能标签', icon: 'ic_fluent_apps_24_filled', options: offer(builtin, '功能模块', builtinIcon) },
    { title: '排行榜', icon: 'ic_fluent_trophy_24_filled', options: offer(ranking, '工具榜单', rankingIcon) },
    { title: '分类', icon: folder, options: offer(options?.category_detail ?? [], '分类详情', () => folder) },
  ]
}

/**
 * Tool 7 becomes the tab wv_7, so it gets the same key on each load. An empty description falls
 * back to the page path.
 */
export function webToolGroup(tools: WebTool[]): OptionGroup {
  const icon = 'ic_fluent_globe_24_filled'
  const options = tools.map(({ id, name, page_path, description }) => ({
    tab: { key: `wv_${id}`, label: name, type: 'webview', url: page_path, tool_id: id },
    icon,
    note: description || page_path,
  }))
  return { title: '即时工具', icon, options }
}

/** A new tab each time, also for an address that has one. */
export const customTab = (label: string, address: string): MainTab => ({
  key: `custom_${Date.now()}`,
  label,
  type: 'webview',
  url: /^https?:\/\//i.test(address) ? address : `https://${address}`,
})
