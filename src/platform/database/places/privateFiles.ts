import type { SAHPoolUtil, Sqlite3Static } from '@sqlite.org/sqlite-wasm'
import type { Place } from './place.ts'

/** A database has a log beside it, and while it is restored a journal too. */
const FILES_EACH = 3

const OPTIONS = {
  name: 'daziv-database',
  directory: '.daziv-database',
  initialCapacity: FILES_EACH,
  // Without these two a single failure to open the files would delete them, and no later try could succeed.
  preserveOnInitFailure: true,
  forceReinitIfPreviouslyFailed: true,
}

/** With a log a written row needs no wait for the disk, and still outlives a browser that is killed. */
const SETTINGS = `
  PRAGMA page_size = 4096;
  PRAGMA locking_mode = EXCLUSIVE;
  PRAGMA journal_mode = WAL;
  PRAGMA synchronous = NORMAL`

/** Whether the browser lets workers write files of the site's own in place; private windows often don't. */
export async function hasPrivateFiles(): Promise<boolean> {
  if (!('FileSystemFileHandle' in globalThis && 'createSyncAccessHandle' in FileSystemFileHandle.prototype))
    return false
  try {
    await navigator.storage.getDirectory()
    return true
  } catch (error) {
    // Any other failure may pass: the user's records lie there, and must not seem to be gone.
    if ((error as Error).name === 'SecurityError') return false
    throw error
  }
}

export function createPrivateFiles(sqlite: Sqlite3Static): Place {
  let pool: SAHPoolUtil
  const names = () => pool.getFileNames().flatMap((path) => /^\/(.+)\.db$/.exec(path)?.[1] ?? [])
  return {
    async enter() {
      if (pool) await pool.unpauseVfs()
      else pool = await sqlite.installOpfsSAHPoolVfs(OPTIONS)
    },
    leave: () => void pool.pauseVfs(),
    names: async () => names(),
    async open(name) {
      await pool.reserveMinimumCapacity(FILES_EACH * new Set([...names(), name]).size)
      const database = new pool.OpfsSAHPoolDb(`/${name}.db`)
      try {
        return database.exec(SETTINGS)
      } catch (error) {
        // A file left open could never be handed to another window.
        database.close()
        throw error
      }
    },
    async settle() {},
  }
}
