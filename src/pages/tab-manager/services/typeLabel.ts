/*
 * Maps a tab's type to a Chinese label, with "标签" for a type the table lacks.
 */
import type { MainTab } from '@/stores/homeTabPrefs'

const LABELS: Record<string, string> = {
  subtool: '功能',
  ranking: '榜单',
  bookmark: '书签',
  'category-detail': '分类',
  webview: '网页',
  'search-nav': '聚合搜索',
  tabsearch: '聚合搜索',
  'site-bookmark': '网站书签',
}

export const typeLabel = ({ type }: MainTab) => LABELS[type] ?? '标签'
