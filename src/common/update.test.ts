/*
 * Checks when an update is offered and what follows the user's answer, with server, dialog and
 * download mocked. `offer` sets the reply for all later requests until it is called again. Each
 * test starts as an Android app with empty storage and a user who declines; afterwards the
 * platform is the web again, without a shell.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { PhoneShell } from '@/platform/device/shell'
import { modal } from '@/platform/dialogs'
import { writeFile } from '@/platform/files'
import { download } from '@/platform/http'
import { settings } from '@/platform/settings'
import { storage } from '@/platform/storage'
import { openUrl } from './openUrl'
import { type ApiResult, request } from './request'
import { checkAndUpdate } from './update'

vi.mock('@/platform/dialogs', () => ({ modal: vi.fn(), loading: () => () => {} }))
vi.mock('@/platform/http', () => ({ download: vi.fn() }))
vi.mock('./openUrl', () => ({ openUrl: vi.fn() }))
vi.mock('./request', () => ({ request: vi.fn() }))

const installPackage = vi.fn(async () => true)

const offer = (version_code: number, is_force_update = 0) =>
  vi.mocked(request).mockResolvedValue({
    ok: true,
    data: { need_update: true, version_info: { version_code, is_force_update, download_url: 'https://example.com/a' } },
  } as ApiResult)

beforeEach(async () => {
  vi.clearAllMocks()
  vi.mocked(modal).mockResolvedValue(false)
  // Declined versions and the switch for the check are both kept in storage and would otherwise
  // reach into the next test.
  for (const key of storage.keys()) await storage.remove(key)
  settings.PLATFORM = 'android'
  globalThis.appShell = { info: {}, installPackage } as unknown as PhoneShell
})

afterEach(() => {
  settings.PLATFORM = 'web'
  globalThis.appShell = undefined
})

test('a declined version is not offered again, a newer or a forced one is', async () => {
  offer(222)
  await checkAndUpdate()
  // The key joins version code and platform, so declining 222 on Android says nothing about other
  // platforms.
  expect(storage.get('skippedUpdateVersions')).toEqual({ '222_android': true })
  await checkAndUpdate()
  expect(modal).toHaveBeenCalledTimes(1)
  offer(223)
  await checkAndUpdate()
  expect(modal).toHaveBeenCalledTimes(2)
  // 222 was declined above, yet a forced update passes over that record. The title is the fallback
  // text because the offer names no version.
  offer(222, 1)
  await checkAndUpdate()
  expect(modal).toHaveBeenLastCalledWith(expect.objectContaining({ title: '更新提示', showCancel: false }))
})

test('Android installs what it could load, other systems open the address', async () => {
  vi.mocked(modal).mockResolvedValue(true)
  offer(222)
  // A download that ends with 404 must not reach the installer.
  vi.mocked(download).mockResolvedValueOnce({ status: 404, path: '' })
  await checkAndUpdate()
  expect(installPackage).not.toHaveBeenCalled()
  // The file really is written, because the installer is handed content read back from this path.
  vi.mocked(download).mockResolvedValueOnce({ status: 200, path: await writeFile(new Blob(['app']), 'a.apk') })
  await checkAndUpdate()
  expect(installPackage).toHaveBeenCalledOnce()

  settings.PLATFORM = 'ios'
  // Agreeing records nothing as skipped, so the same version 222 is offered here once more.
  await checkAndUpdate()
  expect(openUrl).toHaveBeenCalledWith('https://example.com/a')
})

test('switched off, the check asks nobody', async () => {
  // The stored key is the setting's name, `app_check_update`, behind a prefix.
  await storage.set('app_settings_app_check_update', false)
  await checkAndUpdate()
  expect(request).not.toHaveBeenCalled()
})
