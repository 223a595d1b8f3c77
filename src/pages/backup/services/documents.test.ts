/*
 * Takes backup documents through their whole way: rows from the database into one JSON text, the
 * text through normalizeBackupData into slices, and the slices through restoreFromJsonData back
 * into the tables. It also feeds in documents of another release, broken texts and rows that the
 * database refuses. The tests share one database, which is emptied before each, so a test that
 * changes a table's structure has to undo that itself.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { localDb } from '@/database'
import { TABLE_CONFIGS, type TableName } from '@/database/config'
import { normalizeBackupData } from './normalizeDocument'
import { restoreFromJsonData } from './restoreDocument'
import { getAllTablesData } from './writeDocument'

// Pauses between steps end at once, so the tests do not wait for real time.
vi.mock('@/common/utils/timing', () => ({ sleep: () => Promise.resolve() }))
for (const level of ['warn', 'info', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {})

/**
 * The default is the present version, 28, which brings no warning about versions; a test of
 * another release passes its own.
 */
const documentOf = (tables: object, dbVersion: unknown = 28) => JSON.stringify({ version: '3.0', dbVersion, tables })

const restore = (tables: object) => restoreFromJsonData(normalizeBackupData(documentOf(tables)), () => {})

const rowsOf = async (table: TableName) => (await localDb.select(table)).data

beforeEach(async () => {
  await localDb.execute(TABLE_CONFIGS.map(({ name }) => `DELETE FROM ${name}`))
})

test('all records leave as one JSON text, and come back as they were', async () => {
  // 501 rows are one more than a read of 500, so the last row needs a second read. The titles hold
  // a line separator, a line break and a quote, which JSON must carry unharmed.
  await localDb.batchInsert(
    Array.from({ length: 501 }, (_, index) => ({ table: 'days_type', data: { title: `第 ${index} 天\u2028\n"` } })),
  )
  await localDb.insert('money_records', { amount: 0.1, type_id: 'a', bill_type: 'x', date: '2025-01-02' })
  await localDb.setCache('k', { deep: [1] })
  const before = await Promise.all([rowsOf('days_type'), rowsOf('money_records'), rowsOf('local_cache')])

  const told: string[] = []
  const written = await getAllTablesData((text) => told.push(text))
  const text = await written.data?.file.text()
  const document = JSON.parse(text ?? '')
  // The text must have exactly the layout of a single stringify with two spaces.
  expect(text).toBe(JSON.stringify(document, null, 2))
  expect(document).toMatchObject({ version: '3.0', dbVersion: 28, timestamp: expect.any(Number) })
  // Tables without rows are left out of the document.
  expect(Object.keys(document.tables)).toEqual(['days_type', 'money_records', 'local_cache'])
  expect(told).toContain('正在读取 days_type（500 条）')

  // The database now differs from the document in three ways: rows are gone, a table has one row
  // too many, and a table that the document lacks has a row.
  await localDb.remove('days_type', { where: [] })
  await localDb.insert('money_records', { amount: 5, type_id: 'b', bill_type: 'x', date: '2025-01-03' })
  await localDb.insert('website_nav', { _cid: 'not in the document', name: 'a' })
  const changes = localDb.restores
  const progress: string[] = []
  const restored = await restoreFromJsonData(normalizeBackupData(text ?? ''), ({ table, current, total }) =>
    progress.push(`${table} ${current}/${total}`),
  )
  // 501 days, one money record and one cache entry make 503.
  expect(restored.data).toEqual({ count: 503, warnings: [] })
  // The rows of days_type come in slices of 200. After 400 the remaining 101 are written, so the
  // next table starts at 501.
  expect(progress.slice(0, 4)).toEqual([
    'days_type 0/503',
    'days_type 200/503',
    'days_type 400/503',
    'money_records 501/503',
  ])
  // The extra money record is gone, so a restored table holds the document's rows and no others.
  expect(await Promise.all([rowsOf('days_type'), rowsOf('money_records'), rowsOf('local_cache')])).toEqual(before)
  // A table that the document does not mention keeps its rows, and the restore is announced once.
  expect([await rowsOf('website_nav'), localDb.restores]).toMatchObject([[{ name: 'a' }], changes + 1])
})

test('a backup without records, or with a table that cannot be read, is none', async () => {
  expect(await getAllTablesData(() => {})).toMatchObject({ ok: false, msg: '没有数据需要备份' })
  await localDb.insert('days_type', { title: 'a' })
  // Renaming the table makes its read fail. A single unreadable table must spoil the whole backup,
  // although days_type has a row to save.
  await localDb.execute('ALTER TABLE website RENAME TO gone')
  expect(await getAllTablesData(() => {})).toMatchObject({ ok: false, msg: '读取表 website 失败' })
  // Emptying the tables before the next test needs this name back.
  await localDb.execute('ALTER TABLE gone RENAME TO website')
})

test('a document of another release is fitted to this one, and each change is told', async () => {
  // Each entry calls for another repair: an unknown table, rows that are no objects, values of the
  // wrong type, an unknown column, missing required fields and an empty list.
  const tables = {
    gone: [{ a: 1 }],
    days_list: [null, { _cid: 'a', title: { deep: [1] }, mode: true, colour: 'red' }, [1]],
    money_records: [{ _cid: 'b', type_id: 'x', bill_type: 'x', date: 'x' }],
    website: [],
    website_nav: 'no list',
  }
  const restored = await restoreFromJsonData(normalizeBackupData(documentOf(tables, 27)), () => {})
  // Rows are numbered from 1 and invalid ones count, so the second bad row is the third. The two
  // rows that remain, one from each table, make the count. The text in place of a list for
  // website_nav brings no warning.
  expect(restored.data).toEqual({
    count: 2,
    warnings: [
      '备份版本: v27，当前版本: v28，将自动兼容处理',
      '表 "gone" 在当前版本中已移除，已跳过',
      '表 "days_list" 第 1 行数据无效，已跳过',
      '表 "days_list" 字段 "colour" 在当前版本中不存在，已忽略',
      '表 "days_list" 缺少必填字段 "event_date"，已补充空值',
      '表 "days_list" 第 3 行数据无效，已跳过',
      '表 "money_records" 缺少必填字段 "amount"，已补充空值',
      '表 "website" 无可恢复数据，已跳过',
    ],
  })
  // Values are fitted to what SQLite can hold: the object becomes JSON text, true becomes 1, and
  // the missing required date an empty text.
  expect(await rowsOf('days_list')).toMatchObject([{ title: '{"deep":[1]}', mode: 1, event_date: '' }])
  expect(await rowsOf('money_records')).toMatchObject([{ amount: 0 }])
})

// The last case is a well-formed document without a usable row: null is no record, and the table
// `gone` is unknown.
test.each([
  ['<html>', '备份数据格式错误'],
  ['null', '备份数据格式错误'],
  ['{"tables": 1}', '备份数据格式错误'],
  ['{"tables": {"days_type": [null], "gone": [{}]}}', '备份中没有可恢复的数据'],
])('%s is no backup', (text, told) => {
  expect(() => normalizeBackupData(text)).toThrow(told)
})

test('rows that the database refuses are counted and told; any other error undoes the whole restore', async () => {
  const row = (_cid: string) => ({ _cid, title: _cid })
  const restored = await restore({ days_type: [row('a'), row('b'), row('a'), row('c'), row('c')] })
  // The second a and the second c are refused for their keys, so 5 - 2 = 3 rows stay, and one
  // warning covers both.
  expect(restored.data).toEqual({ count: 3, warnings: ['表 "days_type" 有 2 条数据无法写入，已跳过'] })
  expect(await rowsOf('days_type')).toMatchObject(['a', 'b', 'c'].map(row))

  const changes = localDb.restores
  const backup = normalizeBackupData(documentOf({ days_type: [row('d')], website_nav: [{ name: 'a' }] }))
  // Hands over all the slices and then fails, so the error strikes after the rows have been given
  // to the restore.
  async function* breakOff() {
    yield* backup.slices
    throw new Error('lost')
  }
  expect((await restoreFromJsonData({ ...backup, slices: breakOff() }, () => {})).ok).toBe(false)
  // a, b and c are back and d is absent: neither the replacing of the old rows nor the new ones
  // outlast the error, and no restore is announced.
  expect([await rowsOf('days_type'), localDb.restores]).toMatchObject([['a', 'b', 'c'].map(row), changes])
})
