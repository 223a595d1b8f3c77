import { ref, shallowRef } from 'vue'
import { type AppSettings, getAllSettings } from '@/common/settingsManager'
import { storage } from '@/platform/storage'
import { applyRootTheme } from '@/platform/theme'

const LIGHT = 'app-theme-light'

/** The settings as the pages show them, and the theme in force. */
export function useAppearance() {
  const supportedThemes = [LIGHT, 'app-theme-dark']
  const currentTheme = ref(LIGHT)
  const appSettings = shallowRef<Partial<AppSettings>>({})

  function applyTheme(theme: string): void {
    currentTheme.value = theme
    applyRootTheme(theme)
  }

  function switchTheme(theme: string): void {
    if (supportedThemes.includes(theme)) {
      applyTheme(theme)
      void storage.set('app-theme', theme)
    } else console.warn('不支持的主题:', theme)
  }

  function initTheme(): void {
    const stored = storage.get<string>('app-theme') ?? LIGHT
    switchTheme(supportedThemes.includes(stored) ? stored : LIGHT)
  }

  /** Reads every setting anew; a chosen theme wins over the one shown last. */
  function initializeSettings(): void {
    appSettings.value = getAllSettings()
    const { app_theme = '' } = appSettings.value
    if (supportedThemes.includes(app_theme) && app_theme !== currentTheme.value) applyTheme(app_theme)
  }

  return { supportedThemes, currentTheme, appSettings, switchTheme, initTheme, initializeSettings }
}
