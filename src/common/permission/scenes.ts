/**
 * Holds for each scene the words that explain the need and what each system has to grant.
 * onPhone.ts looks a scene up here, calls `android` with the phone's API level and checks the one
 * authorization in `ios`. An empty Android list means that there is nothing to ask for.
 */
interface Scene {
  /** Title of the explanation. */
  name: string
  tip: string
  /** What Android has to grant; newer versions let apps reach pictures and files through the system's own pickers. */
  android: (apiLevel: number) => string[]
  /**
   * Also the key of the hint shown once iOS has denied it.
   */
  ios: 'camera' | 'photoLibrary'
}

export type PermissionScene = 'STORAGE' | 'CAMERA' | 'ALBUM' | 'SCAN_CODE' | 'FILE_CHOOSE' | 'SAVE_IMAGE_VIDEO'

const CAMERA = 'android.permission.CAMERA'
const READ = 'android.permission.READ_EXTERNAL_STORAGE'
const WRITE = 'android.permission.WRITE_EXTERNAL_STORAGE'

const readFiles = (apiLevel: number) => (apiLevel >= 33 ? [] : [READ])
/**
 * Level 28 needs both permissions, 29 to 32 only READ, 33 and above none.
 */
const writeFiles = (apiLevel: number) => (apiLevel >= 29 ? readFiles(apiLevel) : [READ, WRITE])

/**
 * Begins with a comma because it continues each tip's sentence.
 */
const REVOCABLE = ',您可以随时在设置中撤销已授权的权限，除非必要功能场景需求我们不会强制向您索要权限'

export const PERMISSION_SCENES: Record<PermissionScene, Scene> = {
  STORAGE: {
    name: '存储权限说明',
    tip: `便于您使用该功能或类似图片处理等有保存功能的工具写入相册和文件内容${REVOCABLE}`,
    android: writeFiles,
    ios: 'photoLibrary',
  },
  CAMERA: {
    name: '摄像头权限说明',
    tip: `便于您使用该功能拍照用于更换头像、图片处理工具或扫码的场景中调用摄像头获取图片信息${REVOCABLE}`,
    android: () => [CAMERA],
    ios: 'camera',
  },
  ALBUM: {
    name: '相册权限说明',
    tip: `便于您使用该功能选择上传您的照片/图片/视频及用于更换头像、图片处理工具的场景中读取和写入相册和文件内容${REVOCABLE}`,
    // Empty at every level, so on Android this scene passes without a question.
    android: () => [],
    ios: 'photoLibrary',
  },
  SCAN_CODE: {
    name: '二维码解码权限说明',
    tip: `便于您使用二维码解码功能调用摄像头扫描二维码${REVOCABLE}`,
    android: () => [CAMERA],
    ios: 'camera',
  },
  FILE_CHOOSE: {
    name: '文件访问权限说明',
    tip: `便于您在网页中选择图片、视频、文档等文件${REVOCABLE}`,
    android: readFiles,
    ios: 'photoLibrary',
  },
  SAVE_IMAGE_VIDEO: {
    name: '存储权限说明',
    tip: `便于您使用该功能保存图片到相册${REVOCABLE}`,
    android: writeFiles,
    ios: 'photoLibrary',
  },
}
