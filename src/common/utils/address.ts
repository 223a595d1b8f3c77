/** Never opened, whoever asks: they run script or show what only looks like a page of somebody. */
const REFUSED = new Set(['javascript', 'vbscript', 'data', 'blob', 'about', 'filesystem', 'view-source'])

const SYSTEM = new Set(['tel', 'mailto', 'sms', 'smsto', 'mmsto', 'geo', 'market', 'intent', 'file', 'content'])

/** Browsers skip control characters when they read an address, so "java\nscript:" must not get past us. */
const clean = (text: string) => text.replace(/\p{Cc}/gu, '').trim()

/** The scheme in lower case and what follows its ":". */
function split(address: string): [scheme: string, rest: string] {
  const scheme = /^[a-z][a-z\d+.-]*(?=:)/i.exec(address)?.[0] ?? ''
  return [scheme.toLowerCase(), address.slice(scheme.length + 1)]
}

/** An absolute web address, as opposed to a path. */
export const isURL = (text: string) => /^https?:\/\/[^\s/$.?#].\S*$/i.test(text)

/** An address that the system opens with another app: a phone number, a mail, an app's own scheme. */
export function isSystemScheme(text: string): boolean {
  const [scheme, rest] = split(clean(text ?? ''))
  if (!scheme || scheme === 'http' || scheme === 'https' || REFUSED.has(scheme)) return false
  return SYSTEM.has(scheme) || /^(\/\/|\?)/.test(rest)
}

/** An address ready to open: "example.com" gets its scheme, a bare path or an unsafe scheme gives "". */
export function normalizeWebUrl(text: string): string {
  const address = clean(text ?? '')
  if (address.startsWith('//')) return `https:${address}`
  if (!address || address.startsWith('/')) return ''
  const [scheme, rest] = split(address)
  if (REFUSED.has(scheme)) return ''
  return SYSTEM.has(scheme) || (scheme && rest.startsWith('//')) ? address : `https://${address}`
}

/** What a frame may show: a sound http or https address, else "". */
export function frameAddress(text: string): string {
  const address = normalizeWebUrl(text)
  return isURL(address) && URL.canParse(address) ? address : ''
}
