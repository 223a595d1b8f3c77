/*
 * Holds databases in a map by name, so opening a name again gives the same database; entering,
 * leaving and settling have nothing to do here.
 */
import type { Database, Sqlite3Static } from '@sqlite.org/sqlite-wasm'
import { openInMemory } from '../sqlite.ts'
import type { Place } from './place.ts'

/** Lasts as long as the program: for tests under Node. */
export function createMemory(sqlite: Sqlite3Static): Place {
  const databases = new Map<string, Database>()
  return {
    async enter() {},
    leave() {},
    names: async () => [...databases.keys()],
    async open(name) {
      const database = databases.get(name) ?? openInMemory(sqlite)
      databases.set(name, database)
      return database
    },
    async settle() {},
  }
}
