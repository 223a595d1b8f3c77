import { phoneShell } from './shell.ts'

const isWeb = (address: string) => URL.canParse(address) && /^https?:$/.test(new URL(address).protocol)

/** Opens a web address outside the app; false when it is none or the browser blocks the window. */
export async function openWindow(address: string): Promise<boolean> {
  if (!isWeb(address)) return false
  const shell = phoneShell()
  if (shell) return shell.openAddress(address).catch(() => false)
  // "noopener" would cut the opened page's way back to us as well, but then no browser says whether it opened.
  const opened = window.open(address)
  if (opened) opened.opener = null
  return !!opened
}

/** Hands "tel:", "market:" and the like to the app registered for them. A browser never tells whether there is one. */
export async function openScheme(address: string): Promise<boolean> {
  if (isWeb(address)) return openWindow(address)
  const shell = phoneShell()
  if (shell) return shell.openAddress(address).catch(() => false)
  if (!URL.canParse(address) || /^(javascript|data|blob|vbscript):$/.test(new URL(address).protocol)) return false
  location.href = address
  return true
}
