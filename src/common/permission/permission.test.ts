/*
 * Drives PermissionHelper through the real platform modules, with a fake phone shell put into
 * globalThis.appShell and only the dialogs mocked. The tests switch platform, API level and the
 * shell's answers, then check the result, the permissions requested and the dialogs shown.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { PhoneShell } from '@/platform/device/shell'
import { modal } from '@/platform/dialogs'
import { settings } from '@/platform/settings'
import { PermissionHelper } from '.'
import type { PermissionScene } from './scenes'

vi.mock('@/platform/dialogs', () => ({ modal: vi.fn() }))

/**
 * By default nothing is granted yet, and a request grants all that it names.
 */
const shell = {
  info: { apiLevel: 30 },
  hasPermission: vi.fn(async () => false),
  requestPermissions: vi.fn(async (names: string[]) => ({ granted: names, denied: [] as string[] })),
  authorizationStatus: vi.fn(async () => 2),
  openAppSettings: vi.fn(),
}

beforeEach(() => {
  vi.clearAllMocks()
  // The shell object is shared, and the table below changes its level.
  shell.info.apiLevel = 30
  settings.PLATFORM = 'android'
  globalThis.appShell = shell as unknown as PhoneShell
})

afterEach(() => {
  settings.PLATFORM = 'web'
  globalThis.appShell = undefined
})

const titles = () => vi.mocked(modal).mock.calls.map(([{ title }]) => title)

test.each<[number, PermissionScene, string[]]>([
  [28, 'STORAGE', ['READ_EXTERNAL_STORAGE', 'WRITE_EXTERNAL_STORAGE']],
  [30, 'SAVE_IMAGE_VIDEO', ['READ_EXTERNAL_STORAGE']],
  [33, 'STORAGE', []],
  [30, 'FILE_CHOOSE', ['READ_EXTERNAL_STORAGE']],
  [33, 'FILE_CHOOSE', []],
  [33, 'SCAN_CODE', ['CAMERA']],
  [28, 'ALBUM', []],
])('Android %i, %s: asks for %j', async (apiLevel, scene, permissions) => {
  shell.info.apiLevel = apiLevel
  // hasPermission answers false throughout, so only a scene with an empty list is granted
  // beforehand.
  expect(await PermissionHelper.hasPermissionOnly(scene)).toBe(!permissions.length)
  expect(await PermissionHelper.requestPermission(scene)).toBe(true)
  // Each call holds one argument, a list of names; flattening twice leaves the bare names, or
  // nothing when no request was made.
  expect(shell.requestPermissions.mock.calls.flat(2)).toEqual(permissions.map((name) => `android.permission.${name}`))
  expect(modal).not.toHaveBeenCalled()
})

test('Android explains the need first, and leads to the settings once a permission is denied for good', async () => {
  // The user turns the explanation down, so the system must not be asked at all.
  vi.mocked(modal).mockResolvedValueOnce(false)
  expect(await PermissionHelper.checkAndRequestPermission('CAMERA')).toBe(false)
  expect(shell.requestPermissions).not.toHaveBeenCalled()

  vi.mocked(modal).mockResolvedValue(true)
  expect(await PermissionHelper.checkAndRequestPermission('CAMERA')).toBe(true)

  // A permission in neither list is taken as denied for good, which is what brings the offer to
  // open the settings.
  shell.requestPermissions.mockResolvedValueOnce({ granted: [], denied: [] })
  expect(await PermissionHelper.checkAndRequestPermission('CAMERA')).toBe(false)
  expect(shell.openAppSettings).toHaveBeenCalledOnce()
  // One title each from the first two calls, and two from the third: the explanation and the offer
  // of the settings.
  expect(titles()).toEqual(Array(4).fill('摄像头权限说明'))
})

test('iOS asks by itself; only a denied feature needs the way to the settings', async () => {
  settings.PLATFORM = 'ios'
  // This status does not mean denied, so the feature goes ahead without a dialog.
  shell.authorizationStatus.mockResolvedValueOnce(0)
  expect(await PermissionHelper.checkAndRequestPermission('CAMERA')).toBe(true)
  expect(modal).not.toHaveBeenCalled()

  vi.mocked(modal).mockResolvedValue(true)
  // The first status brings the dialog. The second is read after it and has to count as authorized
  // for the result to be true.
  shell.authorizationStatus.mockResolvedValueOnce(2).mockResolvedValueOnce(4)
  expect(await PermissionHelper.checkAndRequestPermission('ALBUM')).toBe(true)
  expect(shell.openAppSettings).toHaveBeenCalledOnce()
  // Denied again by the default status; a silent request answers false and does not open the
  // settings a second time.
  expect(await PermissionHelper.requestPermission('CAMERA')).toBe(false)
})

test('the web leaves asking to the browser', async () => {
  settings.PLATFORM = 'web'
  expect(await PermissionHelper.checkAndRequestPermission('CAMERA')).toBe(true)
})
