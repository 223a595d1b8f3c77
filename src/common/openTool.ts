import { openWindow } from '@/platform/device/external'
import { modal, toast } from '@/platform/dialogs'
import { openPage } from '@/platform/pages'
import { settings } from '@/platform/settings'
import { request } from './request'
import { isURL } from './utils/address'

/** Every shape in which the catalogue, the caches and the local tables hand a tool on. */
export interface OpenableTool {
  page_path?: string
  path?: string
  id?: number | string
  tool_id?: number | string | null
  toolId?: number | string
  title?: string
  name?: string
  icon?: string
  description?: string
  background_color?: string
  /** What an entry of a directory has in its place. */
  color?: string
}

/** A tap on a tool, wherever it stands: opens its page, or a web tool in the in-app browser, and counts the use. */
export function openTool(tool: OpenableTool): void {
  const path = tool.page_path || tool.path
  if (!path) {
    console.error('工具路径不存在:', tool)
    void toast('工具路径不存在')
    return
  }
  if (isURL(path)) {
    const title = encodeURIComponent(tool.title || tool.name || '网页')
    void openPage(`/pages/browser/browser?url=${encodeURIComponent(path)}&title=${title}`)
  } else void openToolPage(path)
  reportToolOpen(tool.id || tool.tool_id || tool.toolId)
  void rememberUse(tool)
}

/** The start page needs no database, so the history comes with the first tool that is opened. */
const rememberUse = async (tool: OpenableTool) => (await import('./toolHistory')).addToolHistory(tool)

async function openToolPage(path: string): Promise<void> {
  const page = await openPage(path)
  if (page.ok || page.reason !== 'unknown' || !path.startsWith('/tools')) return
  const { host } = new URL(settings.OFFICIAL_SITE_URL)
  const agreed = await modal({
    title: '提示',
    content: `您打开的工具在当前版本中暂不可用，可能需要最新版本才能支持。是否前往官网（${host}）更新？`,
    confirmText: '打开官网',
    cancelText: '取消',
  })
  if (agreed && !(await openWindow(settings.OFFICIAL_SITE_URL))) void toast('打开当前地址出错啦，请检查网址')
}

/** The id may come from a crafted link: only a number may become part of the address. */
function reportToolOpen(id?: number | string): void {
  if (/^\d+$/.test(String(id))) void request({ url: `/api/v1/tool/record/${id}`, method: 'post', silent: true })
}
