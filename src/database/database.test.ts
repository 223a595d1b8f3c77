/*
 * Runs LocalDatabase on dazivDatabase and checks schema, records, transactions, cache, backup and
 * restore. The tests share one database: its tables are dropped before each test, and the first
 * call that needs the schema brings it in. Statements given to run go past LocalDatabase, which
 * lets a test lay out an older or unfit database before that call. dataOf unwraps an answer and
 * throws the message of a failed one, so a failed step ends its test there.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { dazivDatabase } from '@/platform/database'
import { saveDownload } from '@/platform/device/documents'
import { writeFile } from '@/platform/files'
import { contains, type DbResult, generateRecordId, LocalDatabase, type SelectOptions } from '.'
import { DB_NAME, findTableConfig, getPrimaryKey, TABLE_CONFIGS, validateTableConfig } from './config'

// Replaced so that the backup test can take the saved file out of the recorded call.
vi.mock('@/platform/device/documents', () => ({ saveDownload: vi.fn(() => true) }))

/**
 * Kept in a variable because one test checks what is logged, while warn and info are just
 * silenced.
 */
const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
for (const level of ['warn', 'info'] as const) vi.spyOn(console, level).mockImplementation(() => {})

let db: LocalDatabase

const run = (sql: string | string[]) => dazivDatabase.executeAsync({ databaseName: DB_NAME, sql })

/** Each test starts as the app does on a new phone. */
beforeEach(async () => {
  // getAllTables does not start the initialisation, so it lists what the last test left and
  // creates nothing.
  const { data } = await new LocalDatabase().getAllTables()
  await run((data ?? []).map((name) => `DROP TABLE ${name}`))
  // A new object has no initPromise. The old one would take its finished run as still good and
  // miss the dropped tables.
  db = new LocalDatabase()
  logged.mockClear()
})

function dataOf<T>(result: DbResult<T>) {
  if (!result.ok) throw new Error(result.msg)
  return result.data
}

test('every table of the schema is sound, and found by its exact name', () => {
  expect(TABLE_CONFIGS.map(validateTableConfig).every(({ valid }) => valid)).toBe(true)
  expect(new Set(TABLE_CONFIGS.map(({ name }) => name)).size).toBe(67)
  expect([findTableConfig('local_cache')?.columns.length, findTableConfig('Local_Cache'), findTableConfig('')]).toEqual(
    [3, null, null],
  )
  expect([getPrimaryKey('website'), getPrimaryKey('local_cache'), getPrimaryKey('nowhere')]).toEqual([
    '_cid',
    'key',
    null,
  ])
})

test.each([
  [undefined, 'Invalid table configuration: missing name or columns'],
  [{ name: 'a', columns: [] }, "Table 'a' has no columns defined"],
  [
    { name: 'a', columns: ['x', 'y'].map((name) => ({ name, type: 'text' as const, primaryKey: true })) },
    "Table 'a' has 2 primary keys defined (x, y), expected exactly 1",
  ],
  [{ name: 'a', columns: [{ name: 'x', type: 'text' as const }] }, undefined],
])('a table config %j has the fault %j', (config, fault) => {
  expect(validateTableConfig(config)).toEqual({ valid: !fault, errors: fault ? [fault] : [] })
})

test('a new phone gets all tables, with one run for all who ask', async () => {
  const [first, second] = [db.init(), db.init()]
  // Compares identity: both must hold the same promise, not two runs with equal results.
  expect(first).toBe(second)
  expect(dataOf(await db.select('website'))).toEqual([])
  expect(dataOf(await db.getAllTables())).toEqual(TABLE_CONFIGS.map(({ name }) => name))
})

test('an older database gains tables and columns and keeps its rows', async () => {
  // This days_type has its key column only, and own is a table the schema does not know.
  await run([
    'CREATE TABLE days_type (_cid TEXT PRIMARY KEY)',
    "INSERT INTO days_type VALUES ('a')",
    'CREATE TABLE own (x)',
  ])
  // The kept row is filled up with the defaults of the added columns: 0 for sort_order, null for
  // the others.
  expect(dataOf(await db.select('days_type'))).toEqual([{ _cid: 'a', title: null, sort_order: 0, create_time: null }])
  expect(dataOf(await db.getAllTables())).toContain('own')
})

test('a database that cannot be brought to the schema stays as it was, says so, and is tried again', async () => {
  // The view takes the name website, so that table cannot be made, although days_type could have
  // gained its columns.
  await run(['CREATE TABLE days_type (_cid TEXT PRIMARY KEY)', 'CREATE VIEW website AS SELECT 1'])
  const refused = await db.select('days_type')
  expect(refused).toEqual({
    ok: false,
    msg: 'Failed to create tables: website',
    data: null,
  })
  // The tables made before the failure are gone again. Looking through getAllTables starts no new
  // run.
  expect(dataOf(await db.getAllTables())).toEqual(['days_type'])
  await run('DROP VIEW website')
  // The same object succeeds now, because a failed init clears initPromise.
  expect(dataOf(await db.select('days_type'))).toEqual([])
})

test('a failed listing is no empty database', async () => {
  vi.spyOn(dazivDatabase, 'queryAsync').mockResolvedValue({ code: 500, msg: 'locked', data: null })
  // The select fails while initialising, so its message wraps the one that getAllTables gives
  // alone.
  expect((await db.select('website')).msg).toBe('获取表列表失败: 查询表失败: locked')
  expect(await db.getAllTables()).toMatchObject({ ok: false, msg: '查询表失败: locked' })
  vi.mocked(dazivDatabase.queryAsync).mockRestore()
})

test('a record gets a key where it has none; a refused one is logged without its content', async () => {
  const given = dataOf(await db.insert('days_type', { _cid: 'mine', title: 'a' }))
  // An empty key counts as none, so one is made.
  const made = dataOf(await db.insert('days_type', { _cid: '', title: 'b' }))
  // The form of a version 4 UUID: the third block starts with 4, the fourth with 8, 9, a or b.
  const pattern = /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/
  expect([given, made]).toEqual(['mine', expect.stringMatching(pattern)])
  expect(new Set(Array.from({ length: 1000 }, generateRecordId)).size).toBe(1000)

  expect(await db.insert('days_type', { _cid: 'mine', title: 'secret' })).toMatchObject({ ok: false, data: null })
  const error = 'UNIQUE constraint failed: days_type._cid'
  const details = { table: 'days_type', columns: ['_cid', 'title'], error }
  // The match is exact, so a further field holding the title would fail here.
  expect(logged.mock.calls).toEqual([['[DB Insert Error]', details]])
})

test('a batch answers its keys in order, and nothing of a faulty one is written', async () => {
  const note = (title: string) => ({ table: 'days_type' as const, data: { title } })
  const keys = dataOf(await db.batchInsert([note('a'), { table: 'local_cache', data: { key: 'k' } }]))
  expect(keys).toEqual([expect.stringMatching(/^.{36}$/), 'k'])
  expect((await db.batchInsert([])).msg).toBe('items must be a non-empty array')
  // The cast gets an item without data past the type check.
  const faulty = [note('b'), { table: 'days_type' } as never]
  expect((await db.batchInsert(faulty)).msg).toBe('Each item must have table and data properties')
  // The first record is good, but the second has no title and is refused, so c must go as well.
  expect((await db.batchInsert([note('c'), { table: 'days_type', data: {} }])).ok).toBe(false)
  expect(dataOf(await db.select('days_type'))).toHaveLength(1)
})

/**
 * The titles hold %, _ and a backslash, which have a meaning of their own in LIKE patterns. Rows
 * b, c and d share a sort_order, so a second order field can be seen to work.
 */
const TYPES = [
  { _cid: 'a', title: '100%', sort_order: 2, create_time: 1 },
  { _cid: 'b', title: '1000', sort_order: 1, create_time: 1 },
  { _cid: 'c', title: 'a_b\\', sort_order: 1, create_time: 2 },
  { _cid: 'd', title: 'axb', sort_order: 1, create_time: 2 },
]

/**
 * One string shows both which rows came and in what order.
 */
const keys = async (options?: SelectOptions) =>
  dataOf(await db.select('days_type', options))
    .map(({ _cid }) => _cid)
    .join('')

test('example rows come once, also when two ask at a time, and never to a table that has rows', async () => {
  // Both may find the table empty at first; the second look, inside the transaction, keeps the
  // later one from inserting.
  await Promise.all([db.seedOnce('days_type', TYPES), db.seedOnce('days_type', TYPES)])
  await db.seedOnce('days_type', [{ title: 'late' }])
  expect(await keys()).toBe('abcd')
})

test('rows come in the wanted order, and a search finds the text as typed', async () => {
  await db.seedOnce('days_type', TYPES)
  expect(await keys({ order: { field: 'sort_order', order: 'ASC' } })).toBe('bcda')
  // b, c and d tie on 1, then create_time puts c and d (2) before b (1), and a comes last with its
  // 2. Skipping one row of cdba and taking two leaves db.
  expect(await keys({ order: { sort_order: 'ASC', create_time: 'DESC' } })).toBe('cdba')
  expect(await keys({ order: { sort_order: 'ASC', create_time: 'DESC' }, limit: 2, offset: 1 })).toBe('db')
  // Read as a wildcard, the % in 0% would also find 1000, and _ would find every title. The A
  // finds axb, so case does not count.
  for (const [text, found] of [
    ['0%', 'a'],
    ['00', 'ab'],
    ['_', 'c'],
    ['\\', 'c'],
    ['A', 'cd'],
  ]) {
    expect(await keys({ where: [contains('title', text)] })).toBe(found)
  }
})

test('only an explicit empty list means every row', async () => {
  await db.seedOnce('days_type', TYPES)
  const data = { title: 'x' }
  // A condition with an undefined value must match no row; if it were dropped instead, the list
  // would be empty and mean all rows.
  const nothing = [{ key: '_cid', op: '=', value: undefined } as const]
  expect((await db.update('days_type', { data } as never)).ok).toBe(false)
  expect((await db.remove('days_type', {} as never)).ok).toBe(false)
  expect(dataOf(await db.update('days_type', { where: nothing, data }))).toBe(0)
  expect(dataOf(await db.remove('days_type', { where: nothing }))).toBe(0)
  // Just d holds an x, in axb, so none of the calls above has written or removed anything.
  expect(await keys({ where: [contains('title', 'x')] })).toBe('d')
  expect(dataOf(await db.update('days_type', { where: [], data }))).toBe(4)
  expect(dataOf(await db.remove('days_type', { where: [{ key: 'sort_order', op: '=', value: 1 }] }))).toBe(3)
  expect(dataOf(await db.remove('days_type', { where: [] }))).toBe(1)
})

test('writes that belong together are kept together; a failure that nobody catches undoes them', async () => {
  const kept = db.transaction(async (records) => {
    const key = await records.insert('days_type', { title: 'a' })
    // The second record has no title, so the batch fails and takes b with it. As the error is
    // caught, the transaction goes on and keeps a.
    await records
      .batchInsert([
        { table: 'days_type', data: { title: 'b' } },
        { table: 'days_type', data: {} },
      ])
      .catch(() => {})
    await records.insert('days_list', { title: 'c', event_date: '2025-01-02', type_cid: key })
    return records.select('days_type')
  })
  // Asked while the transaction is under way, this waits for its end and so sees the row c.
  const outside = db.select('days_list')
  expect(dataOf(await kept)).toHaveLength(1)
  expect(dataOf(await outside)).toHaveLength(1)

  // The removal works by itself; the null title then fails, and the removed row is back.
  const undone = await db.transaction(async (records) => {
    await records.remove('days_list', { where: [] })
    await records.update('days_type', { where: [], data: { title: null } })
  })
  expect(undone).toEqual({ ok: false, msg: 'NOT NULL constraint failed: days_type.title', data: null })
  expect(dataOf(await db.select('days_list'))).toHaveLength(1)
})

test('a cached value lasts until its time', async () => {
  // Only Date is faked, so real timers go on running.
  vi.useFakeTimers({ toFake: ['Date'], now: 1000 })
  await db.setCache('a', 'one')
  // The key has a row by now, so the value is updated in place and gains an expiry.
  await db.setCache('a', 'two', 2000)
  await db.setCache('b', 'three')
  expect(await db.getCache('a')).toEqual({ ok: true, msg: '获取成功', data: 'two' })
  vi.setSystemTime(3000)
  // Reading an expired value also removes its row, which is why the next read finds none.
  expect(await db.getCache('a')).toEqual({ ok: true, msg: '缓存已过期', data: null })
  expect(await db.getCache('a')).toEqual({ ok: true, msg: '缓存不存在', data: null })
  // The expiry 1 is long past at 3000, while b has none and must stay.
  await db.setCache('a', 'four', 1)
  await db.clearExpiredCache()
  expect(dataOf(await db.select('local_cache'))).toEqual([{ key: 'b', value: 'three', expire_time: null }])
  expect(await db.removeCache('b')).toEqual({ ok: true, msg: '删除成功', data: null })
  vi.useRealTimers()
})

test('a saved file of an older release comes back up to date, and every page can tell; another file changes nothing', async () => {
  await db.seedOnce('days_type', TYPES)
  // Makes the file look older, with a table and a column missing. The schema was brought in
  // before, so the backup does not add them again.
  await db.execute(['DROP TABLE website', 'ALTER TABLE days_type DROP COLUMN sort_order'])
  expect((await db.backupDatabaseFile('', 'app_basedata_20250102_030405.db')).ok).toBe(true)
  const [file] = vi.mocked(saveDownload).mock.lastCall as [Blob, string]
  await db.remove('days_type', { where: [] })

  // The count lives in storage, which beforeEach does not reset, so it is compared with its
  // earlier value.
  const before = db.restores
  const text = await writeFile(new Blob(['no database']), 'notes.db')
  expect(await db.restoreDatabaseFile(text)).toEqual({ ok: false, msg: '本地恢复失败', data: null })
  expect([await keys(), db.restores]).toEqual(['', before])

  expect((await db.restoreDatabaseFile(await writeFile(file, 'mine.db'))).ok).toBe(true)
  // The dropped sort_order comes back as 0 in every row, so the rows tie and read abcd; their
  // first values would give bcda.
  expect([await keys({ order: { sort_order: 'ASC' } }), db.restores]).toEqual(['abcd', before + 1])
  expect(dataOf(await db.select('website'))).toEqual([])
})
