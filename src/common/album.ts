/*
 * Lets the user pick pictures and saves pictures or videos to the device's album. Both savers ask
 * for permission first, then work out a local path, and answer false when either is not to be had.
 */
import { saveToAlbum } from '@/platform/device/album'
import { isLocalFile, pickFiles } from '@/platform/files'
import { downloadFile, localImage } from './localCopy'
import { PermissionHelper } from './permission'
import { showTip } from './tip'

/** Paths of the chosen pictures; none when the user cancels. */
export async function pickImage({ count = 1, sourceType = ['album'] } = {}): Promise<string[]> {
  // The camera is used only when `album` is not among the sources.
  const camera = !sourceType.includes('album')
  const paths = await pickFiles({ accept: 'image/*', multiple: count > 1, camera })
  // The picker is told only one or several, so a limit such as 3 is enforced here.
  return paths.slice(0, count)
}

export const selectImage = (count = 1) => pickImage({ count })

/** `source`: a web address, a data URL or a path. */
export async function saveImage(source: string, showToast = true): Promise<boolean> {
  if (!(await PermissionHelper.checkAndRequestPermission('SAVE_IMAGE_VIDEO'))) return false
  const path = await localImage(source)
  const saved = !!path && (await saveToAlbum(path))
  if (saved && showToast) showTip('已保存到相册')
  return saved
}

export async function saveVideo(source: string): Promise<boolean> {
  if (!(await PermissionHelper.checkAndRequestPermission('STORAGE'))) return false
  // A data URL is refused for videos, whereas `saveImage` hands it to `localImage`.
  if (source.startsWith('data:')) return false
  const path = isLocalFile(source) ? source : await downloadFile(source)
  return !!path && saveToAlbum(path)
}
