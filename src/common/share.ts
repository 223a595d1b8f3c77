import { writeText } from '@/platform/device/clipboard'
import { shareFile, shareText } from '@/platform/device/share'
import { modal, toast } from '@/platform/dialogs'
import { settings } from '@/platform/settings'
import { localImage } from './localCopy'
import { showTip } from './tip'
import { isURL } from './utils/address'

/** Where others find what has this path in the app: a web address as it is, a page in the web edition. */
export const shareLink = (path: string) => (isURL(path) ? path : `${settings.WEB_EDITION_URL}/#${path}`)

export async function shareData(text: string): Promise<void> {
  if (!text) return showTip('分享内容为空', 2000)
  if (settings.PLATFORM !== 'web') return void (await shareText(text))
  if (!(await modal({ title: '分享内容', content: text, confirmText: '复制' }))) return
  if (await writeText(text)) void toast('已复制到剪贴板', { icon: 'success' })
  else showTip('复制失败')
}

/** `source`: a web address, a data URL or a path. Answers whether the share sheet took the picture. */
export async function shareImage(source: string): Promise<boolean> {
  const path = await localImage(source)
  if (!path) {
    showTip(source.startsWith('data:') ? '图片转换失败' : '图片下载失败')
    return false
  }
  const shared = await shareFile(path)
  if (!shared) showTip('分享失败')
  return shared
}
