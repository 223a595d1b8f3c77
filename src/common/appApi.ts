/*
 * Gathers functions from many modules into one object and declares the global `$api` with its
 * type. The property names are what outside scripts call, so renaming one breaks them even where
 * all imports still compile. `CONFIG`, `configApi` and `default` are the same object, so a change
 * made through one shows in the others.
 */
import { settings } from '@/platform/settings'
import { validateAccount, validatePassword } from './accountRules'
import { pickImage, saveImage, saveVideo, selectImage } from './album'
import { clearAllAppCache } from './cacheCleaner'
import { copyData, getClipboardData } from './clipboard'
import { CONFIG } from './config'
import { getFontList, loadFont } from './fonts'
import { convertBase64ToPath, downloadFile } from './localCopy'
import { openFile } from './openFile'
import { openTool } from './openTool'
import { openUrl } from './openUrl'
import { request } from './request'
import { shareData, shareImage } from './share'
import { getOssJson } from './staticData'
import { showTip } from './tip'
import { isSystemScheme, isURL, normalizeWebUrl } from './utils/address'
import { getRandomColor, getRandomDarkColor } from './utils/colour'
import { deepClone, generateUUID, treeMap } from './utils/data'
import { base64Decode, base64Encode, md5 } from './utils/text'
import { getTodayDateString, timeFormat } from './utils/time'
import { debounce, sleep, throttle } from './utils/timing'

/** What the app offers to scripts outside its modules, as `$api`; code inside imports the single functions. */
export const AppApi = {
  request,
  CONFIG,
  configApi: CONFIG,
  default: CONFIG,
  showTip,
  copyData,
  getClipboardData,
  shareData,
  shareImage,
  openUrl,
  openFile,
  pickImage,
  selectImage,
  saveImage,
  saveVideo,
  downloadFile,
  convertBase64ToPath,
  loadFont,
  getFontList,
  getOssJson,
  speak: (text: string) => console.log(text),
  openTool,
  clearAllAppCache,
  // A function, so the setting is read at each call and not once when the module loads.
  getPlatform: () => settings.PLATFORM,
  isURL,
  isSystemScheme,
  normalizeWebUrl,
  deepClone,
  treeMap,
  generateUUID,
  debounce,
  throttle,
  sleep,
  timeFormat,
  getTodayDateString,
  getRandomColor,
  getRandomDarkColor,
  validateAccount,
  validatePassword,
  base64Encode,
  base64Decode,
  w_md5: md5,
}

/**
 * This is for the type checker alone and creates no value, so `$api` has to be assigned at run
 * time before a script reads it.
 */
declare global {
  // It has to be `var`: a global `let` or `const` would not be typed as a property of
  // `globalThis`.
  var $api: typeof AppApi
}
