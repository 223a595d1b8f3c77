/*
 * Tests the start of the app with its surroundings replaced: database, migration, dialogs, idle
 * wait, network, pages and theme are mocks, while the user store, the settings and the storage are
 * the real ones. Each test calls launch and then looks at what the mocks were told. Vitest lifts
 * the vi.mock calls above the imports, so launch already receives the replacements.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { localDb } from '@/database'
import type { PhoneShell } from '@/platform/device/shell'
import { toast } from '@/platform/dialogs'
import { onNetworkChange } from '@/platform/network'
import { currentPage, switchTab } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { useUserStore } from '@/stores/user'
import { launch } from './launch'

vi.mock('@/database', () => ({ localDb: { init: vi.fn() } }))
vi.mock('@/database/migration_tool', () => ({
  migrateOldDatabases: async () => ({ success: true, migratedCount: 0 }),
}))
vi.mock('@/platform/dialogs', () => ({ toast: vi.fn(), modal: vi.fn() }))
// Resolves at once, so the steps that launch puts off until the app is idle start without delay.
vi.mock('@/platform/idle', () => ({ whenIdle: async () => {} }))
vi.mock('@/platform/network', () => ({ onNetworkChange: vi.fn() }))
vi.mock('@/platform/pages', () => ({ currentPage: vi.fn(), switchTab: vi.fn() }))
vi.mock('@/platform/theme', () => ({ applyRootTheme: vi.fn() }))

const signal = vi.fn()
const show = vi.fn()
/**
 * Sets the page in front. Tab 0 is the entry page; with no argument the page has no tab, as when a
 * link led to it.
 */
const showPage = (tab?: number) =>
  vi.mocked(currentPage).mockReturnValue({ entry: { tab }, signals: { signal } } as never)

beforeEach(() => {
  vi.clearAllMocks()
  setActivePinia(createPinia())
  // Requests of the real modules get a refusal in place of the network.
  vi.stubGlobal('fetch', async () => Response.json({ code: 400 }))
  vi.stubGlobal('appShell', { info: {} } as PhoneShell)
  // Clearing the mocks forgets their calls but not their behaviour, so the rejection set by one
  // test must be replaced here.
  vi.mocked(localDb.init).mockResolvedValue()
  showPage(0)
})

test('the returning network is told, and the page in front hears of it', async () => {
  await launch(show)
  // Picks the listener that launch handed to onNetworkChange, so that the test can play the
  // network itself.
  const [[tell]] = vi.mocked(onNetworkChange).mock.calls
  tell(false)
  expect(useUserStore().tabsDirty).toBe(false)
  expect(signal).not.toHaveBeenCalled()
  tell(true)
  expect(useUserStore().tabsDirty).toBe(true)
  expect(signal).toHaveBeenCalledExactlyOnceWith('network-restored')
  expect(vi.mocked(toast).mock.calls.map(([text]) => text)).toEqual(['网络已断开', '网络已恢复'])
})

test('a database that does not open gets one more chance', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.mocked(localDb.init).mockRejectedValue(new Error('locked'))
  await launch(show)
  // launch does not wait for the database. The error is logged after the second attempt has
  // failed, so from then on the count is final.
  await vi.waitFor(() => expect(logged).toHaveBeenCalled())
  expect(localDb.init).toHaveBeenCalledTimes(2)
})

test('the chosen tab comes first, but never in place of a page that a link or a reload leads to', async () => {
  await launch(show)
  expect(switchTab).not.toHaveBeenCalled()
  // The setting `app_start_page` is stored under this prefixed key.
  await storage.set('app_settings_app_start_page', 'favorite')
  await launch(show)
  expect(switchTab).toHaveBeenCalledExactlyOnceWith('/pages/favorite/favorite')
  showPage()
  await launch(show)
  // Still the one call from the launch before: the same setting has no effect on a page without a
  // tab.
  expect(switchTab).toHaveBeenCalledOnce()
})
