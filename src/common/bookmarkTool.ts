import type { StoreBookmarkItem } from './homeLists'
import type { OpenableTool } from './openTool'

export const sharedBookmarkRoute = (id: string) =>
  `/tools/Wangzhandaohang/BookmarkSiteList?id=${encodeURIComponent(id)}`

/** A shared collection of websites as it stands among favourite tools. */
export const sharedBookmarkTool = ({ id, title, icon, description }: StoreBookmarkItem): OpenableTool => ({
  name: title || '网络书签',
  icon: icon || 'ic_fluent_bookmark_20_filled',
  page_path: sharedBookmarkRoute(id),
  description,
  background_color: '#7B2CBF',
})
