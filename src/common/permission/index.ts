import { phoneShell } from '@/platform/device/shell'
import { settings } from '@/platform/settings'
import type { PermissionScene } from './scenes'

/** The one place that asks for device permissions. A browser asks by itself, so on the web all is allowed. */
export const PermissionHelper = {
  /** Explains the need before the system asks; true: go ahead. */
  async checkAndRequestPermission(scene: PermissionScene, showTip = true): Promise<boolean> {
    if (settings.PLATFORM === 'web') return true
    return (await import('./onPhone')).askForScene(scene, showTip)
  },

  /** Asks at once, without a word of ours. */
  requestPermission: (scene: PermissionScene) => PermissionHelper.checkAndRequestPermission(scene, false),

  /** Never asks. */
  async hasPermissionOnly(scene: PermissionScene): Promise<boolean> {
    if (settings.PLATFORM === 'web') return true
    return (await import('./onPhone')).isSceneGranted(scene)
  },

  gotoAppSettings: () => phoneShell()?.openAppSettings(),
}
