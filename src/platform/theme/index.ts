import { ref } from 'vue'

export type ThemeName = 'app-theme-light' | 'app-theme-dark'

interface TabBarTheme {
  backgroundColor: string
  color: string
  selectedColor: string
  borderStyle: 'white' | 'black'
}

export const TAB_BAR_THEMES: Record<ThemeName, TabBarTheme> = {
  'app-theme-light': {
    backgroundColor: '#FFFFFF',
    color: '#6B6780',
    selectedColor: '#C89B3C',
    borderStyle: 'white',
  },
  'app-theme-dark': {
    backgroundColor: '#141220',
    color: '#A6A1B8',
    selectedColor: '#D9B65A',
    borderStyle: 'black',
  },
}

const isTheme = (name: string): name is ThemeName => Object.hasOwn(TAB_BAR_THEMES, name)

/** The class on the document's root: the UI kit resolves its own colours there. */
export const rootTheme = (): ThemeName =>
  document.documentElement.classList.contains('app-theme-dark') ? 'app-theme-dark' : 'app-theme-light'

export const tabBarStyle = ref<TabBarTheme>(TAB_BAR_THEMES['app-theme-light'])

/** Fits the tab bar and the status bar to a theme; an unknown name counts as the light one. */
export function applyBarStyle(theme: string): void {
  const name = isTheme(theme) ? theme : 'app-theme-light'
  tabBarStyle.value = TAB_BAR_THEMES[name]
  document.querySelector('meta[name=theme-color]')?.setAttribute('content', tabBarStyle.value.backgroundColor)
}

/** Puts a theme in force everywhere and keeps its name where the start page finds it before anything is drawn. */
export function applyRootTheme(theme: string): void {
  const name = isTheme(theme) ? theme : 'app-theme-light'
  document.documentElement.className = name
  localStorage.setItem('theme', name)
  applyBarStyle(name)
}

/** A style length of `size` units, of which 750 span the screen's width. */
export const rpx = (size: number) => `calc(var(--rpx) * ${size})`
