/*
 * Runs the public database calls against a real SQLite in memory, which the connection picks where
 * there is no Worker. Before each test a new database name and a users table are set up, so tests
 * share the connection but not their rows. The helpers insert rows and read their ids back as one
 * string such as "ab", which shows the order as well as the choice. The download is mocked, so
 * that a backup can be caught and restored.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import { saveDownload } from '../device/documents.ts'
import { writeFile } from '../files/index.ts'
import { type DBWhereCondition, dazivDatabase, type SelectCall, type TableField } from './index.ts'
import { exportFile, loadSqlite, openInMemory } from './sqlite.ts'

// Vitest lifts this above the imports, so the database code gets the fake. It answers true because
// a backup counts a falsy answer as a failure.
vi.mock('../device/documents.ts', () => ({ saveDownload: vi.fn(() => true) }))

const FIELDS: TableField[] = [
  { name: 'id', type: 'TEXT', primaryKey: true, notNull: true, unique: true },
  { name: 'name', type: 'VARCHAR', maxLength: 50 },
  { name: 'note', type: 'TEXT', defaultValue: "it's" },
  { name: 'score', type: 'REAL', defaultValue: 0 },
]

let databases = 0
let users = { databaseName: '', tableName: 'users' }

const insert = (...rows: object[]) =>
  dazivDatabase.batchInsertAsync({ ...users, items: rows.map((data) => ({ tableName: 'users', data })) })

async function ids(options: Partial<SelectCall> = {}) {
  const found = await dazivDatabase.selectAsync<{ id: string }>({ ...users, ...options })
  // No rows give "", which `??` lets stand; a failed call has null data and gives its message, so
  // a wrong expectation shows the reason.
  return found.data?.map(({ id }) => id).join('') ?? found.msg
}

beforeEach(async () => {
  // Databases in memory outlive a test, so each one needs a name of its own.
  users = { ...users, databaseName: `test${++databases}` }
  await dazivDatabase.initTableAsync({ ...users, fields: FIELDS })
})

test('a row keeps what it is given, whatever that says', async () => {
  // Put into the SQL text as it stands, the quote would end the string and the rest would run as a
  // statement.
  const name = `'); DROP TABLE users; --"`
  const note = reactive({ tags: ['a', 'b'] })
  expect((await insert({ id: 'a', name, note, score: true }, { id: 'b' })).code).toBe(200)
  const found = await dazivDatabase.selectAsync({ ...users, where: [{ key: 'name', op: '=', value: name }] })
  // The reactive object comes back as JSON text, and true as 1.
  expect(found.data).toEqual([{ id: 'a', name, note: '{"tags":["a","b"]}', score: 1 }])
  // Columns left out take their default, or null without one; the apostrophe in "it's" checks that
  // defaults are quoted properly.
  expect((await dazivDatabase.selectAsync(users)).data?.[1]).toEqual({ id: 'b', name: null, note: "it's", score: 0 })

  // The table exists already, so the shorter list of fields must change nothing.
  await dazivDatabase.initTableAsync({ ...users, fields: [FIELDS[0]] })
  expect(await ids()).toBe('ab')
})

test('a huge whole number stays a number, as JSON and arithmetic need it', async () => {
  const { databaseName } = users
  await dazivDatabase.executeAsync({ databaseName, sql: ['CREATE TABLE sums (x INTEGER)'] })
  await dazivDatabase.insertAsync({ databaseName, tableName: 'sums', data: { x: 1e17 } })
  // 1e17 lies beyond the safe integers, which end near 9e15. A BigInt would make JSON.stringify
  // throw, so both ways of reading must give a plain number.
  const rows = [{ x: 1e17 }]
  expect((await dazivDatabase.selectAsync({ databaseName, tableName: 'sums' })).data).toEqual(rows)
  expect((await dazivDatabase.queryAsync({ databaseName, sql: 'SELECT x FROM sums' })).data).toEqual(rows)
})

// Each case holds the expected ids and conditions that must all be met: score <= 2 finds a and b,
// then id != 'a' leaves b. The text "2" matches the number 2 in this REAL column. A null or
// undefined value finds nothing, even with "!=", while an empty list of conditions finds every
// row.
test.each<[string, DBWhereCondition[]]>([
  ['b', [{ key: 'score', op: '=', value: 2 }]],
  ['ac', [{ key: 'score', op: '!=', value: '2' }]],
  ['a', [{ key: 'score', op: '<', value: 2 }]],
  ['bc', [{ key: 'score', op: '>=', value: 2 }]],
  ['c', [{ key: 'score', op: '>', value: 2 }]],
  [
    'b',
    [
      { key: 'score', op: '<=', value: 2 },
      { key: 'id', op: '!=', value: 'a' },
    ],
  ],
  ['ab', [{ key: 'name', op: 'LIKE', value: '2025-01%' }]],
  ['b', [{ key: 'name', op: 'LIKE', value: '%\\%%' }]],
  ['ac', [{ key: 'id', op: 'IN', value: reactive(['a', 'c', "'"]) }]],
  ['bc', [{ key: 'score', op: 'IN', value: ['2', 3] }]],
  ['ab', [{ key: 'name', op: 'IS NOT NULL' }]],
  ['abc', []],
  ['', [{ key: 'name', op: '=', value: null }]],
  ['', [{ key: 'id', op: '!=', value: undefined }]],
  ['', [{ key: 'id', op: 'IN', value: undefined }]],
])('finds "%s" where %j', async (expected, where) => {
  // Without a name, c drops out of the LIKE and IS NOT NULL cases. The pattern that reaches SQLite
  // as %\%% asks for a real percent sign, which b alone has.
  await insert(
    { id: 'a', name: '2025-01-02', score: 1 },
    { id: 'b', name: '2025-01 %', score: 2 },
    { id: 'c', score: 3 },
  )
  expect(await ids({ where })).toBe(expected)
})

test('rows come by each key in turn, then in the order of their insertion', async () => {
  await insert(
    { id: 'd', score: 1, name: 'x' },
    { id: 'a', score: 2 },
    { id: 'c', score: 1, name: 'y' },
    { id: 'b', score: 1, name: 'x' },
  )
  const order = [{ field: 'score', order: 'DESC' } as const, { field: 'name', order: 'ASC' } as const]
  // An index on id would give "abcd", so this shows that insertion order is asked for.
  expect(await ids()).toBe('dacb')
  // a leads with score 2; d, c and b tie at 1 and keep their insertion order.
  expect(await ids({ order: order[0] })).toBe('adcb')
  // Among the ties, d and b share the name x and come before c with y; d was inserted before b.
  expect(await ids({ order })).toBe('adbc')
  // Skipping a from "adbc" and taking two rows leaves "db".
  expect(await ids({ order, limit: 2, offset: 1 })).toBe('db')
})

test('nothing but names of the table and words of the lists gets into a statement', async () => {
  await insert({ id: 'a' })
  // The double quote would close a quoted column name and let the rest act as SQL.
  const bad = 'id" OR 1=1 --'
  // The casts get wrong words past the type checker, so the checks at run time are what is tested.
  // A missing `where` is refused too, whereas an empty list means all rows.
  const refused = [
    dazivDatabase.selectAsync({ ...users, where: [{ key: bad, op: '=', value: 1 }] }),
    dazivDatabase.selectAsync({ ...users, where: [{ key: 'id', op: 'IS NULL OR 1 =' as 'LIKE', value: 1 }] }),
    dazivDatabase.selectAsync({ ...users, order: { field: bad, order: 'ASC' } }),
    dazivDatabase.selectAsync({ ...users, order: { field: 'id', order: 'ASC; DROP TABLE users' as 'ASC' } }),
    dazivDatabase.insertAsync({ ...users, data: { [bad]: 1 } }),
    dazivDatabase.updateAsync({ ...users, where: [], data: { [bad]: 1 } }),
    dazivDatabase.removeAsync({ ...users, tableName: 'users" WHERE 1=1 --', where: [] }),
    dazivDatabase.removeAsync({ ...users, where: undefined as never }),
    dazivDatabase.initTableAsync({ ...users, tableName: 'b', fields: [{ name: 'a', type: 'TEXT); --' as 'TEXT' }] }),
  ]
  expect((await Promise.all(refused)).map(({ code }) => code)).toEqual(refused.map(() => 500))
  expect(await ids()).toBe('a')
})

test('changes tell how many rows they met; a batch or a list of statements is kept whole or not at all', async () => {
  await insert({ id: 'a', score: 1 }, { id: 'b', score: 1 }, { id: 'c', score: 2 })
  const ones: DBWhereCondition[] = [{ key: 'score', op: '=', value: 1 }]
  expect((await dazivDatabase.updateAsync({ ...users, where: ones, data: { name: 'x' } })).data).toBe(2)
  expect((await dazivDatabase.removeAsync({ ...users, where: ones })).data).toBe(2)
  // Meeting no rows is a success with 0, not a failure.
  expect((await dazivDatabase.removeAsync({ ...users, where: ones })).data).toBe(0)

  // d goes in before the duplicate c is refused, so the batch has something to undo.
  const refused = await insert({ id: 'd' }, { id: 'c' })
  expect(refused).toEqual({ code: 500, msg: 'UNIQUE constraint failed: users.id', data: null })
  // The first statement alone would empty the table; the failure of the second must bring c back.
  const sql = ['DELETE FROM users', 'DELETE FROM nowhere']
  expect((await dazivDatabase.executeAsync({ ...users, sql, useTrans: true })).msg).toContain('no such table: nowhere')
  expect(await ids()).toBe('c')
  expect((await dazivDatabase.queryAsync({ ...users, sql: 'SELECT count(*) AS n FROM users' })).data).toEqual([
    { n: 1 },
  ])
})

async function begin() {
  const begun = await dazivDatabase.beginAsync(users)
  if (!begun.data) throw new Error(begun.msg)
  return begun.data
}

test('a transaction keeps others waiting, outlives a refused row, and is kept whole or undone whole', async () => {
  const first = await begin()
  // Not awaited yet: it waits for the very transaction that this test has still to commit.
  const outside = ids()
  await first.insertAsync({ ...users, data: { id: 'a' } })
  const items = [
    { tableName: 'users', data: { id: 'b' } },
    { tableName: 'users', data: { id: 'a' } },
  ]
  // b is inserted before the second a fails. Only this batch is undone, and the transaction takes
  // c afterwards.
  expect((await first.batchInsertAsync({ ...users, items })).code).toBe(500)
  await first.insertAsync({ ...users, data: { id: 'c' } })
  expect((await first.commitAsync()).code).toBe(200)
  // c was inserted after this read was asked for, so finding it proves that the read waited for
  // the commit.
  expect(await outside).toBe('ac')

  const second = await begin()
  await second.removeAsync({ ...users, where: [] })
  await second.rollbackAsync()
  expect(await ids()).toBe('ac')
  // An ended transaction refuses further calls instead of running them outside it.
  expect((await second.insertAsync({ ...users, data: { id: 'd' } })).code).toBe(500)
  expect((await second.commitAsync()).code).toBe(500)
})

test('a transaction that falls silent is undone and lets the others go on', async () => {
  // Comes before `begin`, so that the timer which watches for silence is a fake one too.
  vi.useFakeTimers()
  const forgotten = await begin()
  await forgotten.insertAsync({ ...users, data: { id: 'a' } })
  // Two waits of 9 seconds make 18, past the limit of 10, but the insert between them starts the
  // count again.
  await vi.advanceTimersByTimeAsync(9000)
  await forgotten.insertAsync({ ...users, data: { id: 'b' } })
  const outside = ids()
  await vi.advanceTimersByTimeAsync(9000)
  // This read also starts the count again, so the full 10 seconds that follow are needed to end
  // the transaction.
  expect((await forgotten.selectAsync(users)).data).toHaveLength(2)
  await vi.advanceTimersByTimeAsync(10_000)
  vi.useRealTimers()
  // The waiting read runs after the rollback and sees neither a nor b.
  expect(await outside).toBe('')
  expect((await forgotten.commitAsync()).code).toBe(500)
})

const sqlite = await loadSqlite()

/**
 * Builds a database file straight from SQL, so that it can hold things the app's own calls would
 * not put there.
 */
function makeFile(sql: string) {
  const database = openInMemory(sqlite)
  database.exec(sql)
  return exportFile(sqlite, database) as Uint8Array<ArrayBuffer>
}

async function restore(file: Blob) {
  const sourcePath = await writeFile(file, 'a.db')
  return (await dazivDatabase.restoreFileAsync({ ...users, sourcePath, tables: ['users', 'notes'] })).code
}

test('a saved database file brings everything back', async () => {
  // b goes in before a, so "ba" after the restore shows that the order of insertion survives as
  // well.
  await insert({ id: 'b' }, { id: 'a' })
  await dazivDatabase.backupFileAsync({ ...users, destinationUri: '', backupFileName: 'mine.db' })
  const [file, name] = vi.mocked(saveDownload).mock.lastCall ?? []
  expect(name).toBe('mine.db')
  // With the table gone, the rows can come from the file alone.
  await dazivDatabase.executeAsync({ ...users, sql: 'DROP TABLE users' })
  expect(await restore(file as Blob)).toBe(200)
  expect(await ids()).toBe('ba')
  await insert({ id: 'c' })
  expect(await ids()).toBe('bac')
})

test('a file that is damaged, foreign, or brings triggers or views changes nothing', async () => {
  await insert({ id: 'a' })
  // 5000 rows spread the file over many pages, so that a cut or overwritten part hits real
  // content.
  const many = "WITH n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 5000) SELECT 'row ' || i FROM n"
  const table = `CREATE TABLE users (id TEXT PRIMARY KEY); INSERT INTO users ${many}`
  const sound = makeFile(`${table};`)
  // `slice` and `with` work on copies, so `sound` stays whole for the last check. The view is
  // called "notes", one of the names asked for, and must still not pass as a table.
  const files = [
    new TextEncoder().encode('no database at all'.repeat(100)),
    sound.slice(0, sound.length / 2),
    sound.with(5000, 255).fill(7, 8192, 9000),
    makeFile('CREATE TABLE strangers (id TEXT)'),
    makeFile(`${table}; CREATE VIEW notes AS SELECT * FROM users`),
    makeFile(`${table}; CREATE TRIGGER t AFTER INSERT ON users BEGIN DELETE FROM users; END`),
  ]
  for (const file of files) expect(await restore(new Blob([file]))).toBe(500)
  expect(await ids()).toBe('a')
  // The undamaged file is accepted, so the refusals above come from what was done to the others.
  expect(await restore(new Blob([sound]))).toBe(200)
})

test('older databases are found by their number, and read', async () => {
  const { databaseName } = users
  // "_vase" has no number and "other_v1" belongs to another name, so both must be left out.
  for (const name of [`${databaseName}_v3`, `${databaseName}_v10`, `${databaseName}_vase`, 'other_v1']) {
    await dazivDatabase.initTableAsync({ databaseName: name, tableName: 'users', fields: FIELDS })
  }
  expect((await dazivDatabase.scanOldDbFiles(databaseName)).data).toEqual([`${databaseName}_v3`, `${databaseName}_v10`])
  await dazivDatabase.insertAsync({ databaseName: `${databaseName}_v3`, tableName: 'users', data: { id: 'old' } })
  expect((await dazivDatabase.readTableData(`${databaseName}_v3`, 'users')).data).toHaveLength(1)
  expect((await dazivDatabase.readTableData(`${databaseName}_v3`, 'notes')).code).toBe(500)
})
