// Loaded with the app, because its start clears away what the last run left behind.
import './files/index.ts'
import { createMirror } from './mirror.ts'
import { openSecureStore } from './secureStore.ts'
import { openShelf } from './shelf.ts'

const values = openShelf<string>('values')

const mirror = createMirror('values', {
  readAll: async () => (await values).all(),
  read: async (key) => (await values).get(key),
  async write(key, text) {
    const shelf = await values
    await (text === undefined ? shelf.remove(key) : shelf.put(key, text))
  },
})

/** Small state of any page, read at once. Values are what JSON can say; each read gives a copy of its own. */
export const storage = {
  get<T>(key: string): T | undefined {
    const text = mirror.get(key)
    return text === undefined ? undefined : JSON.parse(text)
  },
  /** Shows at once. Answers false when the browser refused to keep it: then the old value is back. */
  set: (key: string, value: unknown) => mirror.set(key, JSON.stringify(value ?? null)),
  remove: (key: string) => mirror.set(key, undefined),
  keys: () => mirror.keys(),
  /** In bytes. */
  size: () => new Blob(mirror.keys().flatMap((key) => [key, mirror.get(key) ?? ''])).size,
}

/**
 * What a site stores may go when the disk is full, unless the browser has promised to keep it. Asked once a start until
 * then: a browser that decides by itself refuses an app that it hardly knows yet.
 */
async function askToKeep() {
  const manager = globalThis.navigator?.storage
  if (manager && !(await manager.persisted())) await manager.persist()
}

/** Called once, before the first page: everything kept is in memory then. */
export async function openStorage(): Promise<void> {
  askToKeep().catch(console.warn)
  await Promise.all([mirror.load(), openSecureStore()])
}
