/*
 * Describes the settings page as data: each item names the stored setting it changes, how it looks
 * and what is said after a change. An item with options offers a choice between them, one without
 * is a switch.
 */
import type { AppSettings } from '@/common/settingsManager'

export interface SettingItem {
  title: string
  subTitle?: string
  icon: string
  /**
   * Being a key of `AppSettings`, a misspelt one does not compile.
   */
  storageKey: keyof AppSettings
  /** Without them the setting is a switch. */
  options?: { label: string; value: string }[]
  /** What the user hears after a change, by the new value. */
  told?: Record<string, string>
}

/**
 * The keys `true` and `false` in `told` are strings, like all object keys, so a switch's value is
 * looked up as text. The compiler does not compare `told` with `options`: a new option needs its
 * own line in both.
 */
export const settingItems: SettingItem[] = [
  {
    title: '夜间模式',
    icon: 'brightness_4',
    storageKey: 'app_theme',
    options: [
      { label: '正常模式', value: 'app-theme-light' },
      { label: '夜间模式', value: 'app-theme-dark' },
    ],
    told: { 'app-theme-light': '已切换到正常模式', 'app-theme-dark': '已切换到夜间模式' },
  },
  {
    title: '消息通知',
    icon: 'notifications',
    storageKey: 'app_notification',
    told: { true: '消息通知已开启', false: '消息通知已关闭' },
  },
  {
    title: '自动检查更新',
    subTitle: '应用启动时自动检查新版本',
    icon: 'tips_and_updates',
    storageKey: 'app_check_update',
    told: { true: '自动检查更新已开启', false: '自动检查更新已关闭' },
  },
  {
    title: '网页浏览',
    subTitle: '是否调用外部浏览器打开网页',
    icon: 'link',
    storageKey: 'app_system_open_url',
  },
  {
    title: '启动页',
    subTitle: '打开应用时默认显示的页面',
    icon: 'home',
    storageKey: 'app_start_page',
    options: [
      { label: '首页', value: 'home' },
      { label: '分类', value: 'category' },
      { label: '收藏', value: 'favorite' },
    ],
    told: { home: '已设为首页', category: '已设为分类', favorite: '已设为收藏' },
  },
]
