/*
 * Normalises an address and picks the way out: system schemes go to the app that handles them, web
 * pages to a browser window or the in-app browser page. Failures pass through refuse, which tells
 * the user and yields false, so callers need not report them again.
 */
import { openScheme, openWindow } from '@/platform/device/external'
import { openPage } from '@/platform/pages'
import { settings } from '@/platform/settings'
import { getSetting } from './settingsManager'
import { showTip } from './tip'
import { isSystemScheme, normalizeWebUrl } from './utils/address'

const EXTERNAL = 1

/** Opens a phone number, an app's address or a web page where it belongs; `openType` 1 insists on the system's browser. */
export async function openUrl(url: string, openType = 0): Promise<boolean> {
  const address = normalizeWebUrl(url)
  if (!address) return refuse('链接地址为空')
  if (isSystemScheme(address)) return (await openScheme(address)) || refuse('未找到可打开该链接的应用')

  const isWeb = settings.PLATFORM === 'web'
  if (isWeb || openType === EXTERNAL || getSetting('app_system_open_url')) {
    const opened = await openWindow(address)
    // On the web a window that did not open falls through to the in-app page; on a phone that
    // failure is final.
    if (opened || !isWeb) return opened || refuse('未找到可打开该网页的应用')
  }
  return openInApp(address)
}

function refuse(reason: string): false {
  showTip(reason)
  return false
}

async function openInApp(address: string): Promise<boolean> {
  const page = await openPage(`/pages/browser/browser?url=${encodeURIComponent(address)}`)
  if (!page.ok) return refuse('打开网页失败，请稍后重试')
  page.channel.emit('openweb', { url: address })
  return true
}
