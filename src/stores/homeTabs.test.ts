import { beforeEach, expect, test, vi } from 'vitest'
import { type ApiResult, request } from '@/common/request'
import { tokenStore } from '@/common/tokenStore'
import { storage } from '@/platform/storage'
import type { MainTab } from './homeTabPrefs'
import { useHomeTabs } from './homeTabs'

vi.mock('@/common/request', () => ({ request: vi.fn() }))

const tabsNamed = (...keys: string[]): MainTab[] => keys.map((key) => ({ key, type: 'subtool', mandatory: true }))
const list = (...keys: string[]) => ({ ok: true, data: tabsNamed(...keys) }) as ApiResult
const offline = { ok: false, code: -1 } as ApiResult

beforeEach(async () => {
  for (const key of storage.keys()) await storage.remove(key)
})

test('without a network the old list serves; without a list the failure shows until one comes', async () => {
  const tabs = useHomeTabs()
  vi.mocked(request).mockResolvedValue(offline)
  expect(await tabs.fetchHomeTabs()).toEqual({ tabsChanged: false })
  expect(tabs.homeTabsError.value).toBe(true)

  vi.mocked(request).mockResolvedValue(list('latest', 'hot'))
  expect(await tabs.fetchHomeTabs()).toEqual({ tabsChanged: true })
  expect(tabs.homeTabsError.value).toBe(false)

  vi.mocked(request).mockResolvedValue(offline)
  const afterRestart = useHomeTabs()
  await storage.set('cached_home_tabs_time', 0)
  expect(await afterRestart.fetchHomeTabs()).toEqual({ tabsChanged: true })
  expect(afterRestart.mainTabs.value).toHaveLength(2)
  expect(afterRestart.homeTabsError.value).toBe(false)
})

test('one load serves all who ask, and the server is asked again only when the list is old', async () => {
  const tabs = useHomeTabs()
  vi.mocked(request).mockClear().mockResolvedValue(list('latest'))
  await Promise.all([tabs.fetchHomeTabs(), tabs.fetchHomeTabs(true)])
  const shown = tabs.mainTabs.value
  expect(await tabs.fetchHomeTabs()).toEqual({ tabsChanged: false })
  expect(tabs.mainTabs.value).toBe(shown)
  expect(request).toHaveBeenCalledOnce()
})

test('a list asked for by the user before is asked for again', async () => {
  const tabs = useHomeTabs()
  vi.mocked(request).mockResolvedValueOnce(list('of-the-first')).mockResolvedValueOnce(list('latest', 'of-the-second'))
  const loading = tabs.fetchHomeTabs()
  await tokenStore.replaceTokens({ access_token: 'second' })
  await loading
  expect(tabs.mainTabs.value.map(({ key }) => key)).toEqual(['latest', 'of-the-second'])
})
