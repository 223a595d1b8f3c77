/*
 * Checks how settings are read, coerced and saved, and which storage keys a cache cleaning
 * removes. Raw values go straight into storage under the `app_settings_` prefix and are read back
 * through `getSetting`, so the tests depend on the key format as well as on the functions. The
 * last test fills storage with three kinds of key and compares what is left after each cleaning.
 */
import { expect, test, vi } from 'vitest'
import { storage } from '@/platform/storage'
import { clearAllAppCache } from './cacheCleaner'
import { coerceSettingValue, getSetting, onSettingSaved, saveSetting } from './settingsManager'

// Vitest hoists this above the imports, so a module that imports the tool cache gets a
// `clearCache` that does nothing.
vi.mock('./toolCache', () => ({ toolCache: { clearCache: vi.fn() } }))

test('a setting has its default until it is saved, and its type whatever was stored', async () => {
  expect(getSetting('app_start_page')).toBe('home')
  await storage.set('app_settings_app_start_page', '')
  expect(getSetting('app_start_page')).toBe('home')
  // The default here is true, so a false result proves that the stored value was read and not
  // replaced by the default.
  for (const no of ['false', 0, '0', false]) {
    await storage.set('app_settings_app_check_update', no)
    expect(getSetting('app_check_update')).toBe(false)
  }
  expect(await saveSetting('app_check_update', 'true')).toBe(true)
  expect(storage.get('app_settings_app_check_update')).toBe(true)
})

test('only what is stored counts as saved', async () => {
  const saved = vi.fn()
  onSettingSaved(saved)
  expect(await saveSetting('unknown', 1)).toBe(false)
  expect(getSetting('unknown')).toBe('')
  // Only the next write fails; the spy then passes calls on to the real storage.
  vi.spyOn(storage, 'set').mockResolvedValueOnce(false)
  expect(await saveSetting('app_theme', 'app-theme-dark')).toBe(false)
  expect(saved).not.toHaveBeenCalled()
  expect(await saveSetting('app_theme', 'app-theme-dark')).toBe(true)
  expect(saved).toHaveBeenCalledOnce()
})

test.each([
  ['[1,2]', 'array', [1, 2]],
  ['no json', 'array', []],
  ['{"a":1}', 'object', { a: 1 }],
  ['1', 'Boolean', true],
  ['7', 'number', 7],
  [null, 'string', null],
])('%j as %s is %j', (value, type, expected) => {
  expect(coerceSettingValue(value, type)).toEqual(expected)
})

test('cleaning the cache keeps what is nowhere else, signing out does not', async () => {
  const cached = ['cached_home_tabs', 'page_cache_hot', 'cached_bookmark_store_1']
  const own = ['cached_user_tab_prefs', 'cached_user_info']
  const lasting = ['app-theme', 'device_id', 'app_settings_app_theme', 'moneylog']
  for (const key of [...cached, ...own, ...lasting]) await storage.set(key, 'x')
  // Keeps the order in which the keys were written, which the comparisons below rely on.
  const left = () => [...cached, ...own, ...lasting].filter((key) => storage.get(key))

  clearAllAppCache({ includeUser: false })
  expect(left()).toEqual([...own, ...lasting])
  clearAllAppCache()
  expect(left()).toEqual(lasting)
})
