/*
 * Asks the server for a newer version, puts it to the user and acts on the answer: Android
 * downloads and installs the package, other platforms open its address. A refusal is stored per
 * version and platform and consulted at the next check, unless the update is forced. Apart from
 * that, `openAppStore` leads to the app's store page.
 */
import { openScheme } from '@/platform/device/external'
import { phoneShell } from '@/platform/device/shell'
import { systemInfo } from '@/platform/device/system'
import { loading, modal } from '@/platform/dialogs'
import { readFile } from '@/platform/files'
import { settings } from '@/platform/settings'
import { storage } from '@/platform/storage'
import { downloadFile } from './localCopy'
import { openUrl } from './openUrl'
import { request } from './request'
import { getSetting } from './settingsManager'
import { showTip } from './tip'

interface VersionInfo {
  version_code: number
  version_name?: string
  update_content?: string
  download_url: string
  /** 1: the user is not offered to skip it. */
  is_force_update?: number
}

const SKIPPED = 'skippedUpdateVersions'

/**
 * Holds entries such as `222_android: true`; before the first refusal there is nothing stored,
 * hence the empty object.
 */
const skippedVersions = () => storage.get<Record<string, true>>(SKIPPED) ?? {}

/** Offers a newer version, unless the user has declined that very one before. */
export async function checkAndUpdate(): Promise<void> {
  if (!getSetting('app_check_update')) return
  const platform = settings.PLATFORM
  const reply = await request<{ need_update?: boolean; version_info?: VersionInfo } | null>({
    url: '/api/v1/update/checkUpdate',
    method: 'post',
    data: { platform, version_code: systemInfo().appVersionCode },
    silent: true,
  })
  // A failed request, an empty reply and "no update needed" all end in undefined, and the check
  // stops without telling the user.
  const version = reply.ok && reply.data?.need_update ? reply.data.version_info : undefined
  if (!version) return
  const isForced = version.is_force_update === 1
  const key = `${version.version_code}_${platform}`
  // Looked up before the dialog, so a declined version causes no second question.
  if (!isForced && skippedVersions()[key]) return

  // The cancel button is set on Android alone and hidden there for a forced update; elsewhere the
  // dialog keeps its own defaults.
  const onAndroid = platform === 'android'
  const agreed = await modal({
    title: version.version_name || '更新提示',
    content: version.update_content,
    confirmText: onAndroid ? '立即更新' : '立即前往',
    ...(onAndroid && { cancelText: '暂不更新', showCancel: !isForced }),
  })
  // Turning down a forced update stores nothing, so the next check offers it again.
  if (agreed) await (onAndroid ? downloadAndInstall(version.download_url) : openUrl(version.download_url))
  else if (!isForced) await storage.set(SKIPPED, { ...skippedVersions(), [key]: true })
}

/** The system's installer takes only a package that bears this app's own signature. */
export async function downloadAndInstall(address: string): Promise<void> {
  const close = loading('正在下载更新...')
  // `downloadFile` gives a path, but the installer needs the content. If nothing can be read
  // there, nothing is installed.
  const file = await readFile(await downloadFile(address))
  close()
  // Outside the phone shell this does nothing; a rejected installation is only logged and does not
  // reach the caller.
  if (file) await phoneShell()?.installPackage(file).catch(console.warn)
}

export async function openAppStore({ review = false } = {}): Promise<void> {
  const { PLATFORM, APP_STORE_ID, APP_PACKAGE_ID, OFFICIAL_SITE_URL } = settings
  if (PLATFORM === 'web') return showTip('当前平台暂不支持跳转应用商店')
  const entry = `app/id${APP_STORE_ID}${review ? '?action=write-review' : ''}`
  // Each pair is the store app's own address and a web page to fall back on. `review` changes the
  // iOS pair only, since `entry` is not used in the other.
  const [store, site] =
    PLATFORM === 'ios'
      ? [`itms-apps://itunes.apple.com/${entry}`, `https://apps.apple.com/cn/${entry}`]
      : [`market://details?id=${APP_PACKAGE_ID}`, OFFICIAL_SITE_URL]
  // The web page is opened only when the system could not open the store address.
  if (!(await openScheme(store))) await openScheme(site)
}
