/*
 * Lists the pages of the tab bar from first to last, each with its label and a pair of icons,
 * which `?raw` imports as SVG source text instead of a URL.
 */
import type { Tab } from '@/platform/pages/TabBar.vue'
import categoryIcon from '@/static/tabbar/category_0.svg?raw'
import categorySelected from '@/static/tabbar/category_1.svg?raw'
import favoriteIcon from '@/static/tabbar/favorite_0.svg?raw'
import favoriteSelected from '@/static/tabbar/favorite_1.svg?raw'
import homeIcon from '@/static/tabbar/index_0.svg?raw'
import homeSelected from '@/static/tabbar/index_1.svg?raw'
import myIcon from '@/static/tabbar/my_0.svg?raw'
import mySelected from '@/static/tabbar/my_1.svg?raw'

/**
 * Paths have no leading slash, unlike the "/pages/login/login" that the user store passes to
 * replacePage. Of each icon pair, the file ending in _0 is the normal state and _1 the selected
 * one.
 */
export const TABS: Tab[] = [
  { path: 'pages/index/index', label: '首页', icon: homeIcon, selectedIcon: homeSelected },
  { path: 'pages/category/category', label: '分类', icon: categoryIcon, selectedIcon: categorySelected },
  { path: 'pages/favorite/favorite', label: '收藏', icon: favoriteIcon, selectedIcon: favoriteSelected },
  { path: 'pages/my/my', label: '我的', icon: myIcon, selectedIcon: mySelected },
]
