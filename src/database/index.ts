import { dazivDatabase, type Row } from '@/platform/database'
import { storage } from '@/platform/storage'
import { DB_NAME, TABLE_CONFIGS, type TableConfig, type TableName } from './config'
import { type Filter, type NewRecord, Records, type SelectOptions } from './records'
import { bringToSchema, checkConfig, toTableFields } from './schema'
import { dataOf, inTransaction } from './transaction'

export type { DBOrderBy, DBWhereCondition, Row } from '@/platform/database'
export { generateRecordId } from './recordId'
export { contains, having, type NewRecord, type Records, type SelectOptions } from './records'

export type DbResult<T = null> = { ok: true; msg: string; data: T } | { ok: false; msg: string; data: null }

interface CacheRow {
  key: string
  value: string | null
  expire_time: number | null
}

const RESTORES = 'database_restores'

/** What fails is told in the log, by the names of things only: what users write stays out of it. */
async function answer<T>(
  name: string,
  details: object,
  work: () => Promise<T>,
  msg = '操作成功',
): Promise<DbResult<T>> {
  try {
    return { ok: true, msg, data: await work() }
  } catch (error) {
    const { message } = error as Error
    console.error(`[DB ${name} Error]`, { ...details, error: message })
    return { ok: false, msg: message, data: null }
  }
}

const told = ({ ok }: DbResult<unknown>, done: string, failed: string): DbResult =>
  ok ? { ok, msg: done, data: null } : { ok, msg: failed, data: null }

/** The road to the user's records. Only `init` and `ensureInitialized` reject: every other failure is an answer. */
export class LocalDatabase {
  private records = new Records(dazivDatabase)
  /** The run under way, or the one that succeeded. */
  private initPromise: Promise<void> | null = null

  /** Opens the database and brings it to the schema, once for all who ask. */
  init(): Promise<void> {
    this.initPromise ??= bringToSchema().catch((error) => {
      this.initPromise = null
      throw error
    })
    return this.initPromise
  }

  ensureInitialized(): Promise<void> {
    if (!this.initPromise) console.warn('⚠️ 数据库未初始化，自动触发初始化...')
    return this.init()
  }

  select<T extends object = Row>(table: TableName, options?: SelectOptions<NoInfer<T>>) {
    return this.attempt('Select', { table }, () => this.records.select<T>(table, options))
  }

  /** Answers the row's key, which is made when the record has none. */
  insert(table: TableName, record: object) {
    return this.attempt('Insert', { table, columns: Object.keys(record) }, () => this.records.insert(table, record))
  }

  /** Answers how many rows changed. An empty `where` means all. */
  update(table: TableName, change: Filter & { data: object }) {
    return this.attempt('Update', { table }, () => this.records.update(table, change))
  }

  /** Answers how many rows went. An empty `where` means all. */
  remove(table: TableName, filter: Filter) {
    return this.attempt('Remove', { table }, () => this.records.remove(table, filter))
  }

  /** Inserts all records or none, and answers their keys. */
  batchInsert(records: NewRecord[]) {
    return this.attempt('Batch Insert', {}, () => this.records.batchInsert(records), '批量插入成功')
  }

  /**
   * Keeps all that `work` writes or, when it throws, nothing; what it is given throws when it fails. Every other call
   * waits for the end, so `work` has no other way to the database. Ten seconds without a call undo it.
   */
  transaction<T>(work: (records: Records) => Promise<T>) {
    return this.attempt('Transaction', {}, () => inTransaction((plugin) => work(new Records(plugin))))
  }

  /** Example rows for a table that has none. Looks before it makes others wait: mostly there are some. */
  async seedOnce(table: TableName, rows: object[]): Promise<DbResult<unknown>> {
    const found = await this.select(table, { limit: 1 })
    if (!found.ok || found.data.length) return found
    return this.transaction(async (records) => {
      const stillEmpty = !(await records.select(table, { limit: 1 })).length
      if (stillEmpty) await records.batchInsert(rows.map((data) => ({ table, data })))
    })
  }

  /** Runs statements of the app's own; with `useTrans` all of a list or none. */
  execute(sql: string | string[], useTrans = false) {
    const call = { databaseName: DB_NAME, sql, useTrans }
    return this.attempt('Execute', { sql }, async () => dataOf(await dazivDatabase.executeAsync(call)))
  }

  query<T extends object = Row>(sql: string) {
    const call = { databaseName: DB_NAME, sql }
    return this.attempt('Query', { sql }, async () => dataOf(await dazivDatabase.queryAsync<T>(call)))
  }

  async getAllTables(): Promise<DbResult<string[]>> {
    const sql = "SELECT name FROM sqlite_master WHERE type = 'table'"
    const found = await dazivDatabase.queryAsync<{ name: string }>({ databaseName: DB_NAME, sql })
    if (found.code !== 200) return { ok: false, msg: `查询表失败: ${found.msg}`, data: null }
    const names = found.data.map(({ name }) => name)
    const own = names.filter((name) => !name.startsWith('sqlite_') && name !== 'android_metadata')
    return { ok: true, msg: '获取成功', data: own }
  }

  createTable(config: TableConfig) {
    const create = async () => {
      checkConfig(config)
      const call = { databaseName: DB_NAME, tableName: config.name, fields: toTableFields(config) }
      return dataOf(await dazivDatabase.initTableAsync(call))
    }
    return answer('Create Table', { table: config.name }, create, '创建成功')
  }

  /** Saves the database file into a folder of the user's; without one it leaves as a download. */
  backupDatabaseFile(destinationUri: string, backupFileName: string) {
    const call = { databaseName: DB_NAME, destinationUri, backupFileName }
    return this.attempt('Backup File', { destinationUri }, async () =>
      dataOf(await dazivDatabase.backupFileAsync(call)),
    )
  }

  /** Takes over a database file, if it is a sound one of this app; else nothing changes. */
  async restoreDatabaseFile(sourcePath: string): Promise<DbResult> {
    const call = { databaseName: DB_NAME, sourcePath, tables: TABLE_CONFIGS.map(({ name }) => name) }
    const restored = await answer('Restore File', { sourcePath }, async () => {
      dataOf(await dazivDatabase.restoreFileAsync(call))
      this.noteRestore()
    })
    this.initPromise = null
    // Other windows go on with the file as it is, so it is brought to the schema now and not by the next call.
    this.init().catch(() => {})
    return told(restored, '操作成功', '本地恢复失败')
  }

  /** Rises, in every window, when a restore has replaced the rows: whoever shows older ones loads again. */
  get restores(): number {
    return storage.get(RESTORES) ?? 0
  }

  noteRestore() {
    void storage.set(RESTORES, this.restores + 1)
  }

  async setCache(key: string, value: unknown, expireTime: number | null = null) {
    const data = { value, expire_time: expireTime }
    const written = await this.transaction(async (records) => {
      const changed = await records.update('local_cache', { where: [{ key: 'key', op: '=', value: key }], data })
      if (!changed) await records.insert('local_cache', { key, ...data })
    })
    return told(written, '缓存设置成功', '缓存设置失败')
  }

  async getCache(key: string): Promise<DbResult<string | null>> {
    const found = await this.select<CacheRow>('local_cache', { where: [{ key: 'key', op: '=', value: key }] })
    if (!found.ok) return { ...found, msg: '获取缓存失败' }
    const [entry] = found.data
    if (!entry) return { ok: true, msg: '缓存不存在', data: null }
    if (entry.expire_time && entry.expire_time < Date.now()) {
      await this.removeCache(key)
      return { ok: true, msg: '缓存已过期', data: null }
    }
    return { ok: true, msg: '获取成功', data: entry.value }
  }

  async removeCache(key: string) {
    const removed = await this.remove('local_cache', { where: [{ key: 'key', op: '=', value: key }] })
    return told(removed, '删除成功', '删除失败')
  }

  async clearExpiredCache() {
    const removed = await this.remove('local_cache', {
      where: [
        { key: 'expire_time', op: 'IS NOT NULL' },
        { key: 'expire_time', op: '<', value: Date.now() },
      ],
    })
    return told(removed, '清理成功', '清理失败')
  }

  private attempt<T>(name: string, details: object, work: () => Promise<T>, msg?: string) {
    const run = async () => {
      await this.ensureInitialized()
      return work()
    }
    return answer(name, details, run, msg)
  }
}

export const localDb = new LocalDatabase()
