/*
 * Tells whether a scene's permissions are granted on a phone, and asks for them. On Android the
 * missing ones are found, explained, requested and judged by the answers; on iOS a single
 * authorization is looked up, and a refusal leads to the settings. Platforms other than these two
 * count as granted.
 */
import { androidPermission, iosAuthorization, requestAndroidPermissions } from '@/platform/device/permissions'
import { phoneShell } from '@/platform/device/shell'
import { modal } from '@/platform/dialogs'
import { settings } from '@/platform/settings'
import { PERMISSION_SCENES, type PermissionScene } from './scenes'

const IOS_HINTS = {
  camera: '请在设备设置中允许应用访问相机，用于拍照或扫码。',
  photoLibrary: '请在设备设置中允许应用访问相册，用于选择图片、视频或从相册导入内容。',
}

async function missingOnAndroid(scene: PermissionScene): Promise<string[]> {
  // Without a known API level 0 is used, which selects the longest list, that of the oldest
  // versions.
  const wanted = PERMISSION_SCENES[scene].android(phoneShell()?.info.apiLevel ?? 0)
  const states = await Promise.all(wanted.map(androidPermission))
  return wanted.filter((_, index) => states[index] !== 'granted')
}

async function offerSettings(title: string, content: string): Promise<void> {
  if (await modal({ title, content, confirmText: '去设置', cancelText: '取消' })) phoneShell()?.openAppSettings()
}

async function askOnAndroid(scene: PermissionScene, showTip: boolean): Promise<boolean> {
  const missing = await missingOnAndroid(scene)
  // A scene that needs nothing on this version, such as ALBUM, ends here too, without a dialog.
  if (!missing.length) return true
  const { name, tip } = PERMISSION_SCENES[scene]
  if (showTip && !(await modal({ title: name, content: tip, confirmText: '立即设置', cancelText: '以后再说' }))) {
    return false
  }
  const answers = Object.values(await requestAndroidPermissions(missing))
  // The settings are only opened, not waited for, so the answer stays false and the user has to
  // start the feature again.
  if (showTip && answers.includes('deniedForGood')) {
    await offerSettings(name, '权限已被永久拒绝，请在系统设置中手动开启')
    return false
  }
  return answers.every((answer) => answer === 'granted')
}

/** What the user has not decided yet the system asks by itself when the feature is used. */
async function askOnIos(scene: PermissionScene, showTip: boolean): Promise<boolean> {
  const kind = PERMISSION_SCENES[scene].ios
  if ((await iosAuthorization(kind)) !== 'denied') return true
  if (!showTip) return false
  await offerSettings('权限提示', IOS_HINTS[kind])
  // Read again, since the status may have changed; now only a clear grant counts.
  return (await iosAuthorization(kind)) === 'authorized'
}

export async function askForScene(scene: PermissionScene, showTip: boolean): Promise<boolean> {
  if (settings.PLATFORM === 'android') return askOnAndroid(scene, showTip)
  return settings.PLATFORM !== 'ios' || askOnIos(scene, showTip)
}

export async function isSceneGranted(scene: PermissionScene): Promise<boolean> {
  if (settings.PLATFORM === 'android') return !(await missingOnAndroid(scene)).length
  // Stricter than askOnIos: an undecided authorization counts as not granted here, while there it
  // lets the feature go ahead.
  return settings.PLATFORM !== 'ios' || (await iosAuthorization(PERMISSION_SCENES[scene].ios)) === 'authorized'
}
