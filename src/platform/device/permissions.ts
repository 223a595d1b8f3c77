/*
 * Reduces what the phone's shell says about permissions to a few fixed states. A shell call that
 * rejects does not reach the caller as an error: Android checks fall back to a second question,
 * and whatever stays unanswered counts as denied.
 */
import { phoneShell } from './shell.ts'

export type PermissionState = 'granted' | 'denied' | 'deniedForGood'

/** A browser asks by itself when a feature is used, so without a shell everything counts as granted. */
export async function androidPermission(name: string): Promise<PermissionState> {
  const shell = phoneShell()
  if (!shell) return 'granted'
  try {
    return (await shell.hasPermission(name)) ? 'granted' : 'denied'
  } catch (error) {
    console.warn('[Permissions] cannot check', name, error)
  }
  // Reached only when `hasPermission` failed. A plain false has already returned "denied", so here
  // the probe alone can tell "deniedForGood".
  const probed = await shell.probePermission(name).catch(() => '')
  return probed === 'authorized' ? 'granted' : probed === 'denied_always' ? 'deniedForGood' : 'denied'
}

/** Asks the user; answers the state of each permission afterwards. */
export async function requestAndroidPermissions(names: string[]): Promise<Record<string, PermissionState>> {
  const all = (state: PermissionState) => Object.fromEntries(names.map((name) => [name, state]))
  const shell = phoneShell()
  if (!shell) return all('granted')
  try {
    const { granted, denied } = await shell.requestPermissions(names)
    // `granted` is looked at first, so a name in both lists counts as granted.
    const stateOf = (name: string) =>
      granted.includes(name) ? 'granted' : denied.includes(name) ? 'denied' : 'deniedForGood'
    return Object.fromEntries(names.map((name) => [name, stateOf(name)]))
  } catch (error) {
    console.warn('[Permissions] cannot ask for', names, error)
    return all('denied')
  }
}

const AUTHORIZED = { camera: [3], photoLibrary: [3, 4] }

export async function iosAuthorization(kind: 'camera' | 'photoLibrary') {
  const shell = phoneShell()
  if (!shell) return 'unsupported'
  // `console.warn` returns undefined, so a failed call is neither 0 nor an accepted number and
  // ends as "denied".
  const status = await shell.authorizationStatus(kind).catch(console.warn)
  if (status === 0) return 'notDetermined'
  return status && AUTHORIZED[kind].includes(status) ? 'authorized' : 'denied'
}
