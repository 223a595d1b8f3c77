/** What an app on a phone's own system can do and a browser can't. A method that fails rejects. */
export interface PhoneShell {
  info: PhoneInfo
  /** Android: whether the app holds a permission such as "android.permission.CAMERA". */
  hasPermission(name: string): Promise<boolean>
  /** Android: "authorized", "denied_always" or anything else, for when `hasPermission` fails. */
  probePermission(name: string): Promise<string>
  /** Android: one question of the system for all of them. What stands in neither list is denied for good. */
  requestPermissions(names: string[]): Promise<{ granted: string[]; denied: string[] }>
  /** iOS: the system's own number for the state. */
  authorizationStatus(kind: 'camera' | 'photoLibrary'): Promise<number>
  /** This app's page in the system's settings. */
  openAppSettings(): void
  /** Hands an address to the system; false when no app takes it. */
  openAddress(address: string): Promise<boolean>
  openDocument(file: Blob, name: string): Promise<boolean>
  saveToAlbum(file: Blob, name: string): Promise<boolean>
  /** Android: hands a package to the system's installer. */
  installPackage(file: Blob): Promise<boolean>
  /** A one-time code with which the server can ask WeChat who the user is. */
  wechatCode(): Promise<string>
  exit(): void
}

export interface PhoneInfo {
  osName: string
  osVersion: string
  brand: string
  model: string
  /** Android only. */
  apiLevel?: number
}

declare global {
  /** Set by the phone's shell before the app starts, and by tests. */
  var appShell: PhoneShell | undefined
}

/** Missing in a browser. */
export const phoneShell = () => globalThis.appShell
