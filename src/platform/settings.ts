/** What a deployment decides; the file settings.js beside the app gives the values. */
export interface Settings {
  /** What the app runs on: everything that differs by platform asks this. */
  PLATFORM: 'web' | 'android' | 'ios' | 'harmonyos'
  API_BASE_URL: string
  OSS_BASE_URL: string
  WEB_EDITION_URL: string
  OFFICIAL_SITE_URL: string
  APP_STORE_ID: string
  APP_PACKAGE_ID: string
}

const origin = globalThis.location?.origin ?? 'http://localhost'

export const settings: Settings = {
  PLATFORM: 'web',
  API_BASE_URL: origin,
  OSS_BASE_URL: origin,
  WEB_EDITION_URL: origin,
  OFFICIAL_SITE_URL: origin,
  APP_STORE_ID: '',
  APP_PACKAGE_ID: '',
  ...(globalThis as { appSettings?: Partial<Settings> }).appSettings,
}
