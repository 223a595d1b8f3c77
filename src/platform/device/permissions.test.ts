/*
 * Checks how the shell's answers and failures become permission states. Each test puts a shell
 * with only the methods it needs into the global `appShell`, which is emptied afterwards so that
 * the next test starts as in a browser.
 */
import { afterEach, expect, test } from 'vitest'
import { androidPermission, iosAuthorization, requestAndroidPermissions } from './permissions.ts'
import type { PhoneShell } from './shell.ts'

const phone = (shell: Partial<PhoneShell>) => {
  globalThis.appShell = shell as PhoneShell
}
const fails = () => Promise.reject(new Error('no answer'))

afterEach(() => {
  globalThis.appShell = undefined
})

test('a browser lets everything through', async () => {
  expect(await androidPermission('CAMERA')).toBe('granted')
  expect(await requestAndroidPermissions(['CAMERA'])).toEqual({ CAMERA: 'granted' })
  expect(await iosAuthorization('camera')).toBe('unsupported')
})

// The columns are what `hasPermission` does, what `probePermission` does and the state expected.
// The probe decides only where the first one rejects; when both reject, the permission counts as
// denied.
test.each([
  [async () => true, fails, 'granted'],
  [async () => false, fails, 'denied'],
  [fails, async () => 'authorized', 'granted'],
  [fails, async () => 'denied_always', 'deniedForGood'],
  [fails, fails, 'denied'],
])('Android permission, case %#', async (hasPermission, probePermission, state) => {
  phone({ hasPermission, probePermission })
  expect(await androidPermission('CAMERA')).toBe(state)
})

test('the answers to one question for several permissions', async () => {
  phone({ requestPermissions: async () => ({ granted: ['A'], denied: ['B'] }) })
  // C stands in neither list, which means that the system no longer asks for it.
  expect(await requestAndroidPermissions(['A', 'B', 'C'])).toEqual({ A: 'granted', B: 'denied', C: 'deniedForGood' })
  phone({ requestPermissions: fails })
  expect(await requestAndroidPermissions(['A', 'B'])).toEqual({ A: 'denied', B: 'denied' })
})

// Status 4 is enough for the photo library but not for the camera.
test.each([
  ['camera', 3, 'authorized'],
  ['camera', 4, 'denied'],
  ['camera', 0, 'notDetermined'],
  ['photoLibrary', 4, 'authorized'],
  ['photoLibrary', 2, 'denied'],
] as const)('iOS %s %i is %s', async (kind, status, state) => {
  phone({ authorizationStatus: async () => status })
  expect(await iosAuthorization(kind)).toBe(state)
})
