import { loading, modal, toast } from '@/platform/dialogs'
import { openPage } from '@/platform/pages'
import { openMenu } from './menu'
import type { OpenableTool } from './openTool'
import { scalePressReset } from './scalePress'
import { shareData, shareLink } from './share'

/** What the menu says otherwise at one of its places. */
export interface MenuPlace {
  /** Beside the news that the tool is a favourite now. */
  addedIcon?: 'success'
  /** At the end of the question whether to remove it. */
  questionMark?: string
  /** When it turns out, before that question, that it is none any more. */
  goneText?: string
}

const pathOf = (tool: OpenableTool) => (tool.page_path || tool.path || '').trim()

/** The favourites stand in the database, which the start page does without. */
const loadFavorites = async () => (await import('./favoriteToolService')).favoriteToolService

/** A long press on a tool, wherever it stands: make it a favourite or remove it, share it, put it into a group. */
export async function toolLongPressMenu(tool: OpenableTool, place: MenuPlace = {}): Promise<void> {
  scalePressReset()
  if (!pathOf(tool)) return toast('工具路径无效')
  const favorites = await loadFavorites()
  const { isFavorite } = await favorites.checkPathIsFavorite(pathOf(tool))
  await openMenu({
    [isFavorite ? '取消收藏' : '添加收藏']: () => (isFavorite ? removeFavorite(tool, place) : addFavorite(tool, place)),
    分享工具: () => shareTool(tool),
    添加到分组: () => openGroupSelect(tool),
  })
}

async function addFavorite(tool: OpenableTool, { addedIcon }: MenuPlace) {
  const close = loading('添加中...')
  const added = await (await loadFavorites()).addFavoriteTool(tool)
  close()
  await (added.success ? toast('已添加到收藏', { icon: addedIcon }) : toast(added.message || '添加失败'))
}

async function removeFavorite(tool: OpenableTool, { questionMark = '?', goneText }: MenuPlace) {
  const favorites = await loadFavorites()
  if (goneText && !(await favorites.checkPathIsFavorite(pathOf(tool))).isFavorite) return toast(goneText)
  const content = `确定要取消收藏"${tool.name}"吗${questionMark}`
  if (!(await modal({ title: '确认取消收藏', content }))) return
  const close = loading('处理中...')
  const found = await favorites.checkPathIsFavorite(pathOf(tool))
  const removed = found._cid ? await favorites.removeFavoriteTool(found._cid) : found
  close()
  if (!removed.success) return toast('取消失败')
  await (found.isFavorite ? toast('已取消收藏', { icon: 'success' }) : toast('未找到收藏记录'))
}

export async function shareTool(tool: OpenableTool): Promise<void> {
  const path = pathOf(tool)
  if (!path) return toast('工具路径不存在')
  const description = tool.description ? `\n${tool.description}` : ''
  await shareData(`【${tool.name || '实用工具'}】${description}\n\n快来试试这个工具吧👉 ${shareLink(path)}`)
}

/** Leads to the page where the user chooses a group for one tool or for several. */
export function openGroupSelect(tools: OpenableTool | OpenableTool[]) {
  const key = Array.isArray(tools) ? 'tools' : 'tool'
  return openPage(`/pages/group-select/group-select?${key}=${encodeURIComponent(JSON.stringify(tools))}`)
}
