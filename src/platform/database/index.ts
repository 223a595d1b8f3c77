import { saveDownload } from '../device/documents.ts'
import { saveToFolder } from '../device/folders.ts'
import { readFile } from '../files/index.ts'
import { ask } from './connection.ts'
import type { Call } from './desk.ts'
import type {
  BatchInsertCall,
  ExecuteCall,
  InitTableCall,
  InsertCall,
  PluginResult,
  QueryCall,
  RemoveCall,
  Row,
  SelectCall,
  UpdateCall,
} from './types.ts'

export type * from './types.ts'

interface Target {
  databaseName: string
}

const failure = (msg: string) => ({ code: 500, msg, data: null }) as const

let lastTransaction = 0

/** SQLite for the app: each call names its database, and answers a result record. */
export class DazivDatabase {
  constructor(private transaction?: number) {}

  /** Creates the table unless there is one of that name. */
  initTableAsync = (options: Target & InitTableCall) => this.ask('initTable', options)

  queryAsync = <T = Row>(options: Target & QueryCall) => this.ask<T[]>('query', options)

  executeAsync = (options: Target & ExecuteCall) => this.ask('execute', options)

  selectAsync = <T = Row>(options: Target & SelectCall) => this.ask<T[]>('select', options)

  insertAsync = (options: Target & InsertCall) => this.ask('insert', options)

  /** Answers how many rows changed. */
  updateAsync = (options: Target & UpdateCall) => this.ask<number>('update', options)

  /** Answers how many rows went. */
  removeAsync = (options: Target & RemoveCall) => this.ask<number>('remove', options)

  /** Inserts all items or none. */
  batchInsertAsync = (options: Target & BatchInsertCall) => this.ask('batchInsert', options)

  /**
   * Answers a `DazivDatabase` whose calls belong together, up to its `commitAsync` or `rollbackAsync`. All other calls
   * wait meanwhile, those of other windows too; after ten seconds without a call it is undone.
   */
  async beginAsync(options: Target): Promise<PluginResult<DazivDatabase>> {
    const begun = new DazivDatabase(++lastTransaction)
    const result = await begun.ask('begin', options)
    return result.code === 200 ? { ...result, data: begun } : result
  }

  commitAsync = () => this.ask('commit', { databaseName: '' })

  rollbackAsync = () => this.ask('rollback', { databaseName: '' })

  /** Saves the database file into a folder of the user's; without one it leaves as a download. */
  async backupFileAsync(options: Target & { destinationUri: string; backupFileName: string }): Promise<PluginResult> {
    const exported = await this.ask<Uint8Array<ArrayBuffer>>('export', options)
    if (exported.code !== 200) return exported
    const file = new Blob([exported.data], { type: 'application/vnd.sqlite3' })
    const { destinationUri, backupFileName } = options
    const saved = destinationUri
      ? await saveToFolder(destinationUri, file, backupFileName)
      : saveDownload(file, backupFileName)
    return saved ? { ...exported, data: null } : failure('')
  }

  /** Takes a database file over whole, or not at all. It must be sound and have one of these tables. */
  async restoreFileAsync(options: Target & { sourcePath: string; tables: string[] }): Promise<PluginResult> {
    const file = await readFile(options.sourcePath)
    return file ? this.ask('restore', options, new Uint8Array(await file.arrayBuffer())) : failure('')
  }

  /** The names of the databases that earlier versions of the app left: the current one's with "_v" and a number. */
  async scanOldDbFiles(currentDbName: string): Promise<PluginResult<string[]>> {
    const result = await this.ask<string[]>('names', { databaseName: currentDbName })
    if (result.code !== 200) return result
    const isOlder = (name: string) => name.startsWith(`${currentDbName}_v`) && /_v\d+$/.test(name)
    return { ...result, data: result.data.filter(isOlder) }
  }

  /** All rows of a table; a failure when there is no such table. */
  async readTableData<T = Row>(databaseName: string, tableName: string): Promise<PluginResult<T[]>> {
    return this.selectAsync<T>({ databaseName, tableName })
  }

  private ask<T = null>(operation: Call['operation'], options: Target, file?: Uint8Array) {
    const { databaseName, ...rest } = options
    const call = { operation, databaseName, transaction: this.transaction, options: JSON.stringify(rest), file }
    return ask(call) as Promise<PluginResult<T>>
  }
}

export const dazivDatabase = new DazivDatabase()
