/*
 * Picks an icon name for a tab from fixed tables, with a general icon for what they lack. Rankings
 * are looked up by ranking_type, built-in tabs by key and other items by type, so one tab can get
 * different icons from different functions.
 */
import type { MainTab } from '@/stores/homeTabPrefs'

const ANY = 'ic_fluent_apps_24_filled'

const RANKINGS: Record<string, string> = {
  latest: 'ic_fluent_timer_24_filled',
  trending: 'ic_fluent_arrow_trending_24_filled',
  random: 'ic_fluent_arrow_repeat_all_24_filled',
}

const BUILTINS: Record<string, string> = {
  funny: 'ic_fluent_emoji_24_filled',
  creative: 'ic_fluent_pen_24_filled',
  bookmark: 'ic_fluent_bookmark_24_filled',
  search_nav: 'ic_fluent_search_24_filled',
  site_bookmark: 'ic_fluent_bookmark_24_filled',
}

const TYPES: Record<string, string> = {
  subtool: 'ic_fluent_weather_partly_cloudy_day_24_filled',
  bookmark: 'ic_fluent_bookmark_24_filled',
  'site-bookmark': 'ic_fluent_bookmark_24_filled',
  'category-detail': 'ic_fluent_folder_24_filled',
  webview: 'ic_fluent_globe_24_filled',
  'search-nav': 'ic_fluent_search_24_filled',
  tabsearch: 'ic_fluent_search_24_filled',
}

export const rankingIcon = ({ ranking_type = '' }: MainTab) => RANKINGS[ranking_type] ?? 'ic_fluent_trophy_24_filled'

export const builtinIcon = ({ key }: MainTab) => BUILTINS[key] ?? ANY

/**
 * TYPES has no entry for ranking, so without this first check a ranking would get the ANY icon.
 */
export const itemIcon = (tab: MainTab) => (tab.type === 'ranking' ? rankingIcon(tab) : (TYPES[tab.type] ?? ANY))
