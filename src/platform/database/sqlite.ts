import init, { type Database, type Sqlite3Static } from '@sqlite.org/sqlite-wasm'

/** What SQLite warns of is answered to the caller as a failure, who knows better whether it matters. */
const QUIET = { warn() {}, disable: { vfs: { opfs: true, 'opfs-wl': true } } }

export function loadSqlite(): Promise<Sqlite3Static> {
  Object.assign(globalThis, { sqlite3ApiConfig: QUIET })
  return init()
}

/** Opens a database in memory: an empty one, or the content of a file. */
export function openInMemory({ oo1, capi, wasm }: Sqlite3Static, file?: Uint8Array): Database {
  const database = new oo1.DB(':memory:')
  if (!file) return database.exec('PRAGMA page_size = 4096')
  const flags = capi.SQLITE_DESERIALIZE_FREEONCLOSE | capi.SQLITE_DESERIALIZE_RESIZEABLE
  const bytes = wasm.allocFromTypedArray(withoutLog(file))
  return database.checkRc(capi.sqlite3_deserialize(database, 'main', bytes, file.length, file.length, flags))
}

/** The whole database as a file that opens anywhere. */
export const exportFile = ({ capi }: Sqlite3Static, database: Database) =>
  withoutLog(capi.sqlite3_js_db_export(database))

/** Bytes 18 and 19 ask for a log beside the file, which it has only in the place it comes from. */
function withoutLog<File extends Uint8Array>(file: File) {
  if (file[18] === 2) file.fill(1, 18, 20)
  return file
}

/** Refuses what is damaged, what is no backup of ours, and what would run by itself later. */
function check(database: Database, tables: string[]) {
  if (database.selectValue('PRAGMA integrity_check') !== 'ok') throw new Error('the file is damaged')
  const parts = database.selectArrays('SELECT type, name FROM sqlite_master') as [string, string][]
  if (parts.some(([type]) => type === 'trigger' || type === 'view')) throw new Error('the file has triggers or views')
  if (!parts.some(([type, name]) => type === 'table' && tables.includes(name))) throw new Error('no table is known')
}

/** Takes the file's content over in one step that a crash undoes; `tables` are those of which it must have one. */
export function restoreFile(sqlite: Sqlite3Static, target: Database, file: Uint8Array, tables: string[]) {
  const source = openInMemory(sqlite, file)
  try {
    check(source, tables)
    // Pages of another size fit only into a file without a log.
    target.exec('PRAGMA journal_mode = DELETE')
    copy(sqlite, source, target)
  } finally {
    source.close()
    target.exec('PRAGMA journal_mode = WAL')
  }
}

function copy({ capi }: Sqlite3Static, source: Database, target: Database) {
  const backup = capi.sqlite3_backup_init(target, 'main', source, 'main')
  if (backup) {
    capi.sqlite3_backup_step(backup, -1)
    capi.sqlite3_backup_finish(backup)
  }
  target.checkRc(capi.sqlite3_errcode(target))
}
