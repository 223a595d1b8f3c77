import type { Component } from 'vue'
import { bookmarkStoreList, categoryList, type HomeList, rankingList, subToolList } from '@/common/homeLists'
import { readStoreOrder } from '@/components/vx-bookmark-store/order'
import VxBookmarkStore from '@/components/vx-bookmark-store/vx-bookmark-store.vue'
import VxCategoryDetailTab from '@/components/vx-category-detail-tab/vx-category-detail-tab.vue'
import VxHotRanking from '@/components/vx-hot-ranking/vx-hot-ranking.vue'
import VxSubToolTab from '@/components/vx-sub-tool-tab/vx-sub-tool-tab.vue'
import VxWebviewTab from '@/components/vx-webview-tab/vx-webview-tab.vue'
import type { MainTab } from '@/stores/homeTabPrefs'
import { lateView } from './lateView'

/** What the view of a home tab offers the page. */
export interface MainTabView {
  /** Its tab is shown, again or for the first time: a list that is still empty loads. */
  activate?(): unknown
  /** The network is back: what is shown is renewed unseen. */
  refresh?(): unknown
}

interface TabKind {
  view: Component
  props?: (tab: MainTab) => Record<string, unknown>
  /** What the view shows first, to be fetched before it is opened. */
  list?: (tab: MainTab) => HomeList<unknown> | undefined
}

/** By the type of the tab; the page says of any other that it is still to come. */
export const TAB_KINDS: Record<string, TabKind> = {
  ranking: {
    view: VxHotRanking,
    props: ({ ranking_type }) => ({ rankingType: ranking_type }),
    list: ({ ranking_type }) => rankingList(ranking_type),
  },
  subtool: {
    view: VxSubToolTab,
    props: ({ tool_id, category_id, item_style }) => ({
      toolId: tool_id,
      categoryId: category_id,
      itemStyle: item_style,
    }),
    list: ({ tool_id = 0, category_id }) => subToolList(tool_id, category_id),
  },
  'category-detail': {
    view: VxCategoryDetailTab,
    props: ({ category_id }) => ({ categoryId: category_id }),
    list: ({ category_id }) => (category_id ? categoryList(category_id) : undefined),
  },
  bookmark: {
    view: VxBookmarkStore,
    list: () => bookmarkStoreList(readStoreOrder()),
  },
  'site-bookmark': {
    view: lateView(() => import('@/components/vx-site-grid/vx-site-grid.vue')),
  },
  webview: {
    view: VxWebviewTab,
    props: ({ url }) => ({ url }),
  },
}
