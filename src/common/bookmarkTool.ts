/*
 * Dresses collections of websites up as tools, whether they come from the store or from a local
 * category. Both builders go through `entry`, which gives every collection the same tool id and
 * colour, so it is the id in the path that tells two of them apart.
 */
import type { StoreBookmarkItem } from './homeLists'
import type { CategoryView } from './websiteNavService'

/** The website navigation. */
export const BOOKMARK_TOOL_ID = 38

export const BOOKMARK_LOOK = { icon: 'ic_fluent_bookmark_20_filled', background_color: '#7B2CBF' }

/** A collection of websites as it stands among tools. */
export interface BookmarkToolEntry {
  tool_id: number
  name: string
  icon: string
  page_path: string
  description: string
  background_color: string
}

/**
 * An empty icon falls back to the common one; the colour is never taken from `own`.
 */
const entry = (name: string, page_path: string, own: { icon?: string; description?: string }): BookmarkToolEntry => ({
  ...BOOKMARK_LOOK,
  tool_id: BOOKMARK_TOOL_ID,
  name,
  icon: own.icon || BOOKMARK_LOOK.icon,
  page_path,
  description: own.description?.trim() ?? '',
})

export const sharedBookmarkRoute = (id: string) =>
  `/tools/Wangzhandaohang/BookmarkSiteList?id=${encodeURIComponent(id)}`

export const sharedBookmarkTool = (share: StoreBookmarkItem) =>
  entry(share.title || '网络书签', sharedBookmarkRoute(share.id), share)

export const localBookmarkTool = (view: CategoryView) =>
  entry(view.name || '书签', `/tools/Wangzhandaohang/CategoryDetail?id=${encodeURIComponent(view._cid)}`, view)
