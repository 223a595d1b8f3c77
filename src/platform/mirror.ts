/** Where a mirror's texts last; a write of undefined removes the entry, and a refused write rejects. */
export interface TextPlace {
  readAll(): Promise<Map<string, string>>
  read(key: string): Promise<string | undefined>
  write(key: string, text: string | undefined): Promise<void>
}

/** Texts that are read at once from memory while they last in a slower place, shared with all open windows. */
export function createMirror(name: string, place: TextPlace) {
  const kept = new Map<string, string>()
  /** The newest write of a key until the place has answered; when it refuses, what was kept before shows again. */
  const underway = new Map<string, { text: string | undefined }>()
  let windows: BroadcastChannel | undefined

  function keep(key: string, text: string | undefined) {
    if (text === undefined) kept.delete(key)
    else kept.set(key, text)
  }

  const get = (key: string) => {
    const write = underway.get(key)
    return write ? write.text : kept.get(key)
  }

  return {
    get,
    keys: () => [...new Set([...kept.keys(), ...underway.keys()])].filter((key) => get(key) !== undefined),

    /** Never fails: what cannot be read is missing, and the app starts all the same. */
    async load() {
      const loading = place
        .readAll()
        .then((texts) => {
          for (const [key, text] of texts) keep(key, text)
        })
        .catch((error) => console.warn('[Storage] cannot read', name, error))
      let news = loading
      windows = new BroadcastChannel(`vexlo-${name}`)
      // The message only names the key: what the place holds by then is the truth for every window.
      windows.onmessage = ({ data: key }: MessageEvent<string>) => {
        news = news.then(async () => keep(key, await place.read(key))).catch(console.warn)
      }
      await loading
    },

    async set(key: string, text: string | undefined): Promise<boolean> {
      const write = { text }
      underway.set(key, write)
      try {
        await place.write(key, text)
        keep(key, text)
        windows?.postMessage(key)
        return true
      } catch (error) {
        console.warn('[Storage] cannot keep', key, error)
        return false
      } finally {
        if (underway.get(key) === write) underway.delete(key)
      }
    },
  }
}
