/*
 * Keeps each database as one value in IndexedDB, under its name. Opening loads it into an SQLite
 * database in memory, a commit there marks the name as changed, and settling writes the marked
 * databases back whole. Leaving forgets them all, so changes must be settled first.
 */
import type { Database, Sqlite3Static } from '@sqlite.org/sqlite-wasm'
import { exportFile, openInMemory } from '../sqlite.ts'
import type { Place } from './place.ts'

const STORE = 'files'

const answerOf = <T>(request: IDBRequest<T>) =>
  new Promise<T>((done, refused) => {
    request.onsuccess = () => done(request.result)
    request.onerror = () => refused(request.error)
  })

function connect() {
  const request = indexedDB.open('daziv-database')
  request.onupgradeneeded = () => request.result.createObjectStore(STORE)
  return answerOf(request)
}

/** For browsers without files of our own: databases stand in memory, and go to the browser's store after each write. */
export function createWholeFiles(sqlite: Sqlite3Static): Place {
  const databases = new Map<string, Database>()
  const changed = new Set<string>()
  let connection: IDBDatabase
  const files = (mode: IDBTransactionMode) => connection.transaction(STORE, mode).objectStore(STORE)

  return {
    async enter() {
      connection = await connect()
    },
    leave() {
      databases.clear()
      changed.clear()
      connection.close()
    },
    names: async () => (await answerOf(files('readonly').getAllKeys())).map(String),
    async open(name) {
      const database = openInMemory(sqlite, await answerOf(files('readonly').get(name)))
      databases.set(name, database)
      const noteChange = () => {
        changed.add(name)
        // Zero lets the commit go on; any other number would turn it into a rollback.
        return 0
      }
      sqlite.capi.sqlite3_commit_hook(database, noteChange, 0)
      return database
    },
    async settle() {
      if (!changed.size) return
      const store = files('readwrite')
      // All writes are requested without a pause, since an IndexedDB transaction closes by itself
      // once it has nothing left to do.
      for (const name of changed) store.put(exportFile(sqlite, databases.get(name) as Database), name)
      changed.clear()
      await new Promise<void>((done, refused) => {
        // A single write that succeeds can still be undone with its transaction, so the whole
        // transaction is awaited.
        store.transaction.oncomplete = () => done()
        store.transaction.onabort = () => refused(store.transaction.error)
      })
    },
  }
}
