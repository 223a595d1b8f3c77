/*
 * Drives the home tabs through loading, caching and choosing, with the request mocked and the
 * storage module real. Each call of useHomeTabs builds its own refs, so a second call within a
 * test plays a restart: only what storage holds carries over. Storage is therefore emptied before
 * each test, while the mock keeps its last reply until a test sets another.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type ApiResult, request } from '@/common/request'
import { tokenStore } from '@/common/tokenStore'
import { storage } from '@/platform/storage'
import type { MainTab } from './homeTabPrefs'
import { useHomeTabs } from './homeTabs'

vi.mock('@/common/request', () => ({ request: vi.fn() }))

/**
 * Mandatory, so that a tab of any key shows without a stored choice; otherwise "hot" or
 * "of-the-second" would be on offer but switched off.
 */
const tabsNamed = (...keys: string[]): MainTab[] => keys.map((key) => ({ key, type: 'subtool', mandatory: true }))
const list = (...keys: string[]) => ({ ok: true, data: tabsNamed(...keys) }) as ApiResult
const offline = { ok: false, code: -1 } as ApiResult

beforeEach(async () => {
  for (const key of storage.keys()) await storage.remove(key)
})

test('without a network the old list serves; without a list the failure shows until one comes', async () => {
  const tabs = useHomeTabs()
  vi.mocked(request).mockResolvedValue(offline)
  // With nothing cached there is nothing to lay out, so the failure reports no change and raises
  // the error flag instead.
  expect(await tabs.fetchHomeTabs()).toEqual({ tabsChanged: false })
  expect(tabs.homeTabsError.value).toBe(true)

  vi.mocked(request).mockResolvedValue(list('latest', 'hot'))
  expect(await tabs.fetchHomeTabs()).toEqual({ tabsChanged: true })
  expect(tabs.homeTabsError.value).toBe(false)

  vi.mocked(request).mockResolvedValue(offline)
  const afterRestart = useHomeTabs()
  // The list was cached a moment ago and would be served without asking. Time 0 makes it older
  // than the 30 minutes it stays fresh, so the offline reply is really met.
  await storage.set('cached_home_tabs_time', 0)
  // A fresh instance shows no tabs yet, and filling an empty list counts as a change.
  expect(await afterRestart.fetchHomeTabs()).toEqual({ tabsChanged: true })
  expect(afterRestart.mainTabs.value).toHaveLength(2)
  expect(afterRestart.homeTabsError.value).toBe(false)
})

test('one load serves all who ask, and the server is asked again only when the list is old', async () => {
  const tabs = useHomeTabs()
  // Calls made by the tests before would otherwise count towards the single call expected at the
  // end.
  vi.mocked(request).mockClear().mockResolvedValue(list('latest'))
  // The second caller forces a reload, yet joins the load already running instead of starting
  // another.
  await Promise.all([tabs.fetchHomeTabs(), tabs.fetchHomeTabs(true)])
  const shown = tabs.mainTabs.value
  expect(await tabs.fetchHomeTabs()).toEqual({ tabsChanged: false })
  // Compared by identity: when the keys and their order are the same the old array stays in place,
  // so the shallow ref triggers no redraw.
  expect(tabs.mainTabs.value).toBe(shown)
  expect(request).toHaveBeenCalledOnce()
})

test('a list asked for by the user before is asked for again', async () => {
  const tabs = useHomeTabs()
  vi.mocked(request).mockResolvedValueOnce(list('of-the-first')).mockResolvedValueOnce(list('latest', 'of-the-second'))
  const loading = tabs.fetchHomeTabs()
  // The first request is already under way here. Its reply then belongs to an ended session, so it
  // is dropped and the list is requested once more.
  await tokenStore.replaceTokens({ access_token: 'second' })
  await loading
  expect(tabs.mainTabs.value.map(({ key }) => key)).toEqual(['latest', 'of-the-second'])
})

test('with no server ever reached the user chooses among three tabs, and his choice outlives a restart', async () => {
  const tabs = useHomeTabs()
  vi.mocked(request).mockResolvedValue(offline)
  await tabs.fetchTabs()
  const [latest, funny, creative] = tabs.mainTabs.value
  expect([latest.label, funny.label, creative.label]).toEqual(['最新工具', '趣图', '文案'])

  const mine = { key: 'custom_1', type: 'webview', url: 'https://a.com' }
  // "custom_1" is not among the known tabs, so the whole tab is stored with the choice, marked as
  // enabled. That is why `enabled: true` appears in the expectation after the restart.
  expect(await tabs.persistPrefs([creative, mine, latest])).toBe(true)
  expect(tabs.tabsDirty.value).toBe(true)
  const afterRestart = useHomeTabs()
  await afterRestart.fetchHomeTabs()
  expect(afterRestart.mainTabs.value).toEqual([creative, { ...mine, enabled: true }, latest])

  await tabs.persistPrefs([latest])
  // The new choice no longer contains "custom_1", and its definition lived only in the stored
  // choice, so it leaves the offer too. The three known tabs stay, though two are now off.
  expect(tabs.allTabs.value).toEqual([latest, funny, creative])
})

test('before a choice the server adds to the known tabs and takes nothing away', async () => {
  await storage.set('cached_home_tabs', [
    { key: 'old', type: 'subtool' },
    { key: 'hot', type: 'ranking', label: '热门' },
  ])
  vi.mocked(request).mockResolvedValue(list('news', 'hot'))
  await useHomeTabs().fetchTabs()
  // "hot" keeps its second place, takes the server's type and keeps its cached label, since the
  // server sent none.
  expect(storage.get('cached_home_tabs')).toMatchObject([
    { key: 'old' },
    { key: 'hot', type: 'subtool', label: '热门' },
    { key: 'news' },
  ])
})
