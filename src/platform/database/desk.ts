/*
 * Answers database calls with result records, in which a thrown error becomes code 500. Ordinary
 * calls run one by one through a promise queue. Beginning a transaction takes a turn in that queue
 * and holds it until commit, rollback or ten seconds of silence, while the transaction's own calls
 * go past the queue. Giving the databases up takes a turn as well, so it waits for running work.
 */
import type { Sqlite3Static } from '@sqlite.org/sqlite-wasm'
import { OpenDatabases } from './openDatabases.ts'
import type { Place } from './places/place.ts'
import { exportFile, restoreFile } from './sqlite.ts'
import type { Tables } from './tables.ts'
import type { PluginResult } from './types.ts'

/** A transaction that has been forgotten must not keep everybody waiting. */
const LONGEST_SILENCE = 10_000
const REST_AFTER = 500

type TablesOperation = Exclude<keyof Tables, 'database' | 'forgetColumns'>

export interface Call {
  operation: TablesOperation | 'begin' | 'commit' | 'rollback' | 'names' | 'export' | 'restore'
  databaseName: string
  /** The transaction that the call begins or belongs to. */
  transaction?: number
  /** As JSON, which takes whatever callers have in their hands, reactive records too. */
  options: string
  file?: Uint8Array
}

interface Transaction {
  id: number
  tables: Tables
  /**
   * Resolves the promise that holds the queue for this transaction.
   */
  over: () => void
  silence?: ReturnType<typeof setTimeout>
}

function messageOf(error: unknown) {
  const { name, message } = error as Error
  // "SQLITE_CONSTRAINT_UNIQUE: sqlite3 result code 2067: UNIQUE constraint failed: users.id"
  // becomes "UNIQUE constraint failed: users.id".
  return name === 'QuotaExceededError' ? '存储空间不足' : message.replace(/^SQLITE_\w+: sqlite3 result code \d+: /, '')
}

/** Takes calls one after the other; while a transaction runs, only its own. */
export class Desk {
  private queue: Promise<unknown> = Promise.resolve()
  private databases: OpenDatabases
  private transaction?: Transaction
  private hidden = false
  private rest?: ReturnType<typeof setTimeout>

  constructor(
    private sqlite: Sqlite3Static,
    place: Place,
  ) {
    this.databases = new OpenDatabases(place, this.letGo)
  }

  async answer(call: Call): Promise<PluginResult<unknown>> {
    try {
      return { code: 200, msg: '操作成功', data: (await this.handle(call)) ?? null }
    } catch (error) {
      return { code: 500, msg: messageOf(error), data: null }
    } finally {
      this.restSoon()
    }
  }

  /** A hidden window may be frozen and deaf to the others, so it keeps the databases only while it works. */
  setHidden(hidden: boolean) {
    this.hidden = hidden
    this.restSoon()
  }

  private restSoon() {
    // Each answer starts the wait anew, so a hidden window that is busy keeps its databases.
    clearTimeout(this.rest)
    if (this.hidden) this.rest = setTimeout(this.letGo, REST_AFTER)
  }

  private letGo = () => this.inTurn(async () => this.databases.leave())

  private inTurn<T>(job: () => Promise<T>): Promise<T> {
    const run = this.queue.then(job)
    // The caller gets the error through `run`; the queue swallows it, or every later job would be
    // refused too.
    this.queue = run.catch(() => {})
    return run
  }

  private handle(call: Call) {
    if (call.operation === 'begin') return this.begin(call)
    // In the queue these calls would wait for the job that their own transaction keeps open.
    if (call.transaction) return this.goOn(call)
    return this.inTurn(async () => {
      if (call.operation === 'names') return this.databases.names()
      const answer = this.perform(call, await this.databases.get(call.databaseName))
      // Comes before the answer, so a change that can't be kept is reported as a failure.
      await this.databases.settle()
      return answer
    })
  }

  private perform({ operation, options, file }: Call, tables: Tables) {
    const given = JSON.parse(options)
    if (operation === 'export') return exportFile(this.sqlite, tables.database)
    if (operation === 'restore') {
      restoreFile(this.sqlite, tables.database, file as Uint8Array, given.tables)
      return tables.forgetColumns()
    }
    return tables[operation as TablesOperation](given)
  }

  private begin({ transaction, databaseName }: Call) {
    // Settles right after BEGIN, while the queued job goes on until `over` is called. If opening
    // the database or BEGIN fails, `refused` passes the error on.
    return new Promise<void>((begun, refused) => {
      const run = this.inTurn(async () => {
        const tables = await this.databases.get(databaseName)
        tables.database.exec('BEGIN')
        await new Promise<void>((over) => {
          this.transaction = { id: transaction as number, tables, over }
          this.awaitNextCall()
          begun()
        })
      })
      run.catch(refused)
    })
  }

  private goOn(call: Call) {
    if (this.transaction?.id !== call.transaction) throw new Error('the transaction is over')
    if (call.operation === 'commit') return this.end('COMMIT')
    if (call.operation === 'rollback') return this.end('ROLLBACK')
    const { tables } = this.transaction as Transaction
    // A full disk undoes a transaction by itself; what came after it would then stay alone.
    if (this.sqlite.capi.sqlite3_get_autocommit(tables.database)) throw new Error('the transaction was undone')
    this.awaitNextCall()
    return this.perform(call, tables)
  }

  private awaitNextCall() {
    const transaction = this.transaction as Transaction
    clearTimeout(transaction.silence)
    // Nobody waits for this rollback, so its error ends here.
    transaction.silence = setTimeout(() => this.end('ROLLBACK').catch(() => {}), LONGEST_SILENCE)
  }

  private async end(how: 'COMMIT' | 'ROLLBACK') {
    const { tables, over, silence } = this.transaction as Transaction
    // Cleared before the statement runs, so further calls are refused even when COMMIT fails.
    this.transaction = undefined
    clearTimeout(silence)
    tables.forgetColumns()
    try {
      tables.database.exec(how)
      await this.databases.settle()
    } catch (error) {
      // A failed COMMIT can leave the transaction open; closing the databases drops it before the
      // next job.
      this.databases.leave()
      throw error
    } finally {
      // Runs after a failure too, or the queue would stand still for good.
      over()
    }
  }
}
