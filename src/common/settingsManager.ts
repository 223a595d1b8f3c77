/*
 * Keeps the app's settings in storage, one key for each, and gives them back with the type that
 * the defaults table declares. Reading and saving both look the key up in that table and pass the
 * value through the same coercion. A successful save then calls the one registered listener.
 */
import { storage } from '@/platform/storage'

export interface AppSettings {
  app_theme: string
  app_check_update: boolean
  app_notification: boolean
  app_home_layout: string
  app_system_open_url: boolean
  app_start_page: string
}

type SettingKey = keyof AppSettings

interface SettingEntry {
  key: SettingKey
  value: AppSettings[SettingKey]
  type: string
}

export const SETTING_DEFAULTS: SettingEntry[] = [
  { key: 'app_theme', value: 'app-theme-light', type: 'string' },
  { key: 'app_check_update', value: true, type: 'boolean' },
  { key: 'app_notification', value: true, type: 'boolean' },
  { key: 'app_home_layout', value: 'grid', type: 'string' },
  { key: 'app_system_open_url', value: false, type: 'boolean' },
  { key: 'app_start_page', value: 'home', type: 'string' },
]

const entryOf = (key: string) => SETTING_DEFAULTS.find((entry) => entry.key === key)

const storageKey = (key: string) => `app_settings_${key}`

/**
 * Text that is not JSON makes `JSON.parse` throw, and the fallback takes its place: 'no json' read
 * as an array gives [].
 */
function parseOr<T>(fallback: T, text: unknown): T {
  try {
    return JSON.parse(String(text))
  } catch {
    return fallback
  }
}

/**
 * Null and undefined pass through before the type is looked at, otherwise `String(null)` would
 * turn into the text 'null'.
 */
export function coerceSettingValue(value: unknown, type: string): unknown {
  if (value === null || value === undefined) return value
  switch (type.toLowerCase()) {
    case 'number':
      return Number(value)
    case 'boolean':
      // Lists the accepted forms of true, because `Boolean('false')` and `Boolean('0')` would both
      // be true.
      return value === true || value === 'true' || value === 1 || value === '1'
    case 'string':
      return String(value)
    case 'array':
      return Array.isArray(value) ? value : parseOr([], value)
    case 'object':
      return typeof value === 'object' ? value : parseOr({}, value)
    default:
      return value
  }
}

/** Read at once: the theme has to be known before the first page is drawn. */
export function getSetting<K extends SettingKey>(key: K): AppSettings[K]
export function getSetting(key: string): unknown
export function getSetting(key: string): unknown {
  // A missing value and a stored empty text both end up as '' and so lead to the default. A stored
  // false or 0 is neither, and is kept.
  const stored = storage.get(storageKey(key)) ?? ''
  const entry = entryOf(key)
  if (!entry) return stored
  return stored === '' ? entry.value : coerceSettingValue(stored, entry.type)
}

export const getAllSettings = () =>
  Object.fromEntries(SETTING_DEFAULTS.map(({ key }) => [key, getSetting(key)])) as unknown as AppSettings

/**
 * Does nothing until a listener is set, so saving needs no check. There is one slot: a later
 * listener replaces the earlier one.
 */
let settingSaved = () => {}

/** For the one store that shows the settings to the pages. */
export const onSettingSaved = (listener: () => void) => {
  settingSaved = listener
}

/** Answers whether the value is stored. */
export async function saveSetting(key: string, value: unknown): Promise<boolean> {
  const entry = entryOf(key)
  if (!entry) {
    console.warn(`Unknown setting key: ${key}`)
    return false
  }
  // Coerced before it is written, so 'true' for a boolean setting is stored as true. The listener
  // runs only after the write has succeeded.
  const stored = await storage.set(storageKey(key), coerceSettingValue(value, entry.type))
  if (stored) settingSaved()
  return stored
}
