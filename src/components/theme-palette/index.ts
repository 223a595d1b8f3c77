/*
 * Holds every colour as a pair, light first and dark second, and splits the table into two flat
 * palettes when the module loads. `getThemePalette` then only picks one of the two by the theme in
 * the user store; any theme but 'app-theme-dark' gets the light one. Callers share these two
 * objects, so a change made to one of them would show everywhere.
 */
import { rpx } from '@/platform/theme'
import { useUserStore } from '@/stores/user'

/**
 * Horizontal offset 0, then the vertical offset, the blur and the colour: (10, 24, c) gives "0",
 * rpx(10), rpx(24) and c, parted by spaces. No unit is added here, so it has to come with what
 * `rpx` returns. The table below calls this while the module loads, so it must stay above it.
 */
const shadow = (offset: number, blur: number, color: string) => `0 ${rpx(offset)} ${rpx(blur)} ${color}`

/** In the light theme and in the dark one. */
const COLORS = {
  bgPage: ['#F6F5FB', '#0E0D14'],
  bgSheet: ['#FFFFFF', '#1A1822'],
  bgSheetSecondary: ['#F1F0F7', '#141220'],
  bgSheetTertiary: ['#ECEAF4', '#24222E'],
  headerBg: ['#FFFFFF', '#1A1822'],
  textMain: ['#2D2A3E', '#ECEAF3'],
  textRegular: ['#4A4660', '#D6D3E0'],
  textSecondary: ['#6B6780', '#A6A1B8'],
  textPlaceholder: ['#9A96AD', '#6E6A80'],
  textTertiary: ['#B7B3C6', '#5C5870'],
  textLink: ['#A87E22', '#D9B65A'],
  borderBase: ['#E3E0EE', '#34313F'],
  borderLight: ['#EAE8F3', '#2E2B3A'],
  borderExtraLight: ['#F1EFF8', '#262433'],
  divider: ['#EAE8F3', '#2E2B3A'],
  primary: ['#C89B3C', '#D9B65A'],
  primaryLight: ['rgba(200, 155, 60, 0.14)', 'rgba(217, 182, 90, 0.22)'],
  goldOnInk: ['#F5C542', '#F5C542'],
  success: ['#2FBF71', '#3FCB7E'],
  warning: ['#F0A93B', '#F2B455'],
  danger: ['#F0566C', '#FF6B7E'],
  info: ['#8B87A0', '#8B87A0'],
  searchBg: ['#EFEDF6', '#24222E'],
  searchText: ['#4A4660', '#D6D3E0'],
  searchIcon: ['#6B6780', '#A6A1B8'],
  navBarBg: ['#FFFFFF', '#141220'],
  navBarText: ['#2D2A3E', '#ECEAF3'],
  tabBarBg: ['#FFFFFF', '#141220'],
  tabBarText: ['#6B6780', '#A6A1B8'],
  tabBarActive: ['#C89B3C', '#D9B65A'],
  listItemBg: ['#FFFFFF', '#1A1822'],
  listItemHover: ['#F2F0F9', '#201E2B'],
  inputBg: ['#FFFFFF', '#1A1822'],
  switchBg: ['#E3E0EE', '#34313F'],
  switchOnBg: ['#C89B3C', '#D9B65A'],
  countPillBg: ['rgba(200, 155, 60, 0.14)', 'rgba(217, 182, 90, 0.22)'],
  countPillText: ['#C89B3C', '#D9B65A'],
  indicatorDot: ['rgba(0, 0, 0, 0.15)', 'rgba(255, 255, 255, 0.15)'],
  indicatorDotActive: ['#C89B3C', '#D9B65A'],
  editHintBg: ['rgba(200, 155, 60, 0.14)', 'rgba(217, 182, 90, 0.22)'],
  editHintText: ['#C89B3C', '#D9B65A'],
  editBarBg: ['#FFFFFF', '#1A1822'],
  editBarBorderTop: ['#EAE8F3', '#2E2B3A'],
  editActionBtnBg: ['#F1F0F7', '#141220'],
  editActionText: ['#2D2A3E', '#ECEAF3'],
  checkboxBorder: ['#B7B3C6', '#5C5870'],
  checkboxBg: ['#FFFFFF', '#1A1822'],
  checkboxCheckedBg: ['#C89B3C', '#D9B65A'],
  checkboxCheckedBorder: ['#C89B3C', '#D9B65A'],
  dragPlaceholderBg: ['rgba(0, 0, 0, 0.06)', 'rgba(255, 255, 255, 0.06)'],
  dragPlaceholderBorder: ['rgba(0, 0, 0, 0.15)', 'rgba(255, 255, 255, 0.15)'],
  backToTopBg: ['rgba(200, 155, 60, 0.92)', 'rgba(217, 182, 90, 0.92)'],
  backToTopShadow: [shadow(10, 24, 'rgba(200, 155, 60, 0.28)'), shadow(10, 24, 'rgba(217, 182, 90, 0.28)')],
  addBtnBg: ['#C89B3C', '#D9B65A'],
  addBtnBorder: ['#FFFFFF', '#1A1822'],
  dangerBtnBg: ['#F0566C', '#FF6B7E'],
  dangerBtnText: ['#FFFFFF', '#FFFFFF'],
  rankTabActiveBg: ['#C89B3C', '#D9B65A'],
  rankTabActiveShadow: [shadow(4, 12, 'rgba(200, 155, 60, 0.3)'), shadow(4, 12, 'rgba(217, 182, 90, 0.3)')],
  rankItemShadow: [shadow(2, 8, 'rgba(45, 42, 62, 0.05)'), shadow(2, 8, 'rgba(0, 0, 0, 0.24)')],
  rankTabShadow: [shadow(2, 8, 'rgba(45, 42, 62, 0.05)'), shadow(2, 8, 'rgba(0, 0, 0, 0.24)')],
  toolIconBg: ['#C89B3C', '#D9B65A'],
  toolIconBorder: ['rgba(255, 255, 255, 0.12)', 'rgba(255, 255, 255, 0.08)'],
  toolIconShadow: [shadow(8, 24, 'rgba(45, 42, 62, 0.08)'), shadow(8, 24, 'rgba(0, 0, 0, 0.36)')],
  barShadow: [shadow(4, 14, 'rgba(45, 42, 62, 0.06)'), shadow(4, 14, 'rgba(0, 0, 0, 0.4)')],
  iconShadow: [shadow(2, 6, 'rgba(45, 42, 62, 0.06)'), shadow(2, 6, 'rgba(0, 0, 0, 0.4)')],
  chipShadow: [shadow(4, 10, 'rgba(200, 155, 60, 0.26)'), shadow(4, 10, 'rgba(217, 182, 90, 0.26)')],
} as const

/**
 * The names come from the table, so a row added there is known here too. The values are widened to
 * plain strings, as the two palettes hold different ones.
 */
export type ThemePalette = Readonly<Record<keyof typeof COLORS, string>>

/**
 * Takes one side of every pair: column 1 makes '#0E0D14' of the row `bgPage: ['#F6F5FB',
 * '#0E0D14']`. `Object.fromEntries` forgets which names it was given, hence the cast; it holds
 * because each key of the table is passed on unchanged.
 */
const paletteOf = (column: 0 | 1) =>
  Object.fromEntries(Object.entries(COLORS).map(([key, colors]) => [key, colors[column]])) as ThemePalette

/**
 * Built once and not for each call, so the same theme gives the same object again, and a
 * `computed` that returns it changes only with the theme.
 */
const LIGHT = paletteOf(0)
const DARK = paletteOf(1)

/**
 * The theme's colours for what cannot read the style tokens: a canvas, a generated picture. Inside a `computed` they
 * follow the theme.
 */
export const getThemePalette = () => (useUserStore().currentTheme === 'app-theme-dark' ? DARK : LIGHT)
