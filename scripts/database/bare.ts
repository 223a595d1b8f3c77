/*
 * Runs each statement it is sent and answers with one message, after a first message which says
 * that the database is open.
 */
import init, { type BindingSpec } from '@sqlite.org/sqlite-wasm'

const sqlite = await init()
const pool = await sqlite.installOpfsSAHPoolVfs({ name: 'bare' })
const database = new pool.OpfsSAHPoolDb('/bare.db')
// Exclusive locking has to come first: without shared memory, SQLite can use WAL only in that
// mode.
database.exec('PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL')

addEventListener('message', ({ data }: MessageEvent<{ sql: string; bind?: BindingSpec }>) => {
  database.exec(data)
  postMessage('done')
})
postMessage('ready')
