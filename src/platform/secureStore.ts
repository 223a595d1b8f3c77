import { createMirror } from './mirror.ts'
import { openShelf } from './shelf.ts'

interface Sealed {
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

const secrets = openShelf<Sealed>('secrets')
const keys = openShelf<CryptoKey>('keys')

/** A page that came over plain http from another machine gets no encryption from the browser. */
const canSeal = () => !!globalThis.crypto?.subtle

/** The one key of all windows: the browser uses it but never hands out what it is. */
async function sealingKey(): Promise<CryptoKey> {
  const shelf = await keys
  const known = await shelf.get('seal')
  if (known) return known
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
  return shelf.add('seal', made).then(
    () => made,
    async (refused) => {
      const faster = await shelf.get('seal')
      if (faster) return faster
      throw refused
    },
  )
}

async function seal(text: string): Promise<Sealed> {
  const iv = crypto.getRandomValues(new Uint8Array(12))
  const bytes = new TextEncoder().encode(text)
  return { iv, data: await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await sealingKey(), bytes) }
}

async function unseal({ iv, data }: Sealed): Promise<string> {
  return new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, await sealingKey(), data))
}

let lastWrite: Promise<void> = Promise.resolve()

const mirror = createMirror('secrets', {
  async readAll() {
    const texts = new Map<string, string>()
    for (const [key, sealed] of await (await secrets).all()) {
      // What no longer opens is as good as lost: the user signs in again.
      await unseal(sealed).then((text) => texts.set(key, text), console.warn)
    }
    return texts
  },

  async read(key) {
    const sealed = await (await secrets).get(key)
    return sealed && unseal(sealed)
  },

  /** One after the other: sealing takes its time, and a later write must not be overtaken by an earlier one. */
  write(key, text) {
    if (!canSeal()) return Promise.resolve()
    const write = lastWrite.then(async () => {
      const shelf = await secrets
      await (text === undefined ? shelf.remove(key) : shelf.put(key, await seal(text)))
    })
    lastWrite = write.catch(() => {})
    return write
  },
})

/** Without encryption nothing is written down: secrets end with the window, and the user has to sign in again. */
export const openSecureStore = async () => {
  if (canSeal()) await mirror.load()
}

/** For tokens: encrypted at rest, read at once. */
export const secureStore = {
  get: (key: string) => mirror.get(key) ?? '',
  set: (key: string, text: string) => mirror.set(key, text),
  remove: (key: string) => mirror.set(key, undefined),
}
