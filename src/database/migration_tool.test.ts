/*
 * Runs the migration against database files that the tests fill themselves. leaveOldFile puts an
 * old days_type table into a named file, migrateOldDatabases copies from it, and readTitles shows
 * what arrived in the app's own table. The tests share that table, the stored list of finished
 * files and `scanned`, so all three are reset before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { dazivDatabase, type Row } from '@/platform/database'
import { storage } from '@/platform/storage'
import { localDb } from '.'
import { DB_NAME } from './config'
import { getMigratedDbNames, migrateOldDatabases } from './migration_tool'

for (const level of ['warn', 'info'] as const) vi.spyOn(console, level).mockImplementation(() => {})

const run = (databaseName: string, sql: string | string[]) => dazivDatabase.executeAsync({ databaseName, sql })

const OLD_TABLE = 'CREATE TABLE days_type (_cid TEXT PRIMARY KEY, title TEXT, colour TEXT)'

/** Titles by key, both texts of the test's own. */
async function leaveOldFile(name: string, titles: Record<string, string | null>) {
  // A null title stays null through `&&` and is printed as the bare word, which SQL reads as NULL;
  // a text gets its quotes.
  const rows = Object.entries(titles).map(([key, title]) => `('${key}', ${title && `'${title}'`}, 'red')`)
  // An earlier test may have left the same file, so its table is dropped first. The array of rows
  // joins with commas in the template, which makes one INSERT of many rows.
  await run(name, ['DROP TABLE IF EXISTS days_type', OLD_TABLE, `INSERT INTO days_type VALUES ${rows}`])
}

async function readTitles() {
  const { data } = await localDb.select<{ _cid: string; title: string }>('days_type')
  return Object.fromEntries(data?.map(({ _cid, title }) => [_cid, title]) ?? [])
}

let scanned: string[]

beforeEach(async () => {
  await localDb.remove('days_type', { where: [] })
  // Without this, old_v1 would count as finished in every test after the first that used it.
  await storage.remove('db_auto_migrated')
  scanned = []
  // The mock reads `scanned` when it is called, so a test may still assign it after this hook.
  vi.spyOn(dazivDatabase, 'scanOldDbFiles').mockImplementation(async () => ({ code: 200, msg: '', data: scanned }))
})

test('the rows of older files come over once, those of the newest file first, and pages hear of it', async () => {
  // This test wants the real scan, to see that it finds both versions and leaves test_db alone.
  vi.mocked(dazivDatabase.scanOldDbFiles).mockRestore()
  // 250 rows are more than two slices of 100, so the copy has to go round several times.
  const many = Object.fromEntries(Array.from({ length: 250 }, (_, index) => [`many ${index}`, 'old']))
  await leaveOldFile(`${DB_NAME}_v3`, { ...many, a: 'from 3', b: 'from 3', c: 'from 3' })
  // Version 10 must beat version 3 as a number; compared as text, '3' would come out higher.
  await leaveOldFile(`${DB_NAME}_v10`, { b: 'from 10', c: 'from 10' })
  await run('test_db', 'CREATE TABLE days_type (x)')
  await localDb.insert('days_type', { _cid: 'c', title: 'mine' })

  const before = localDb.restores
  // v10 gives only b, since c is present already. v3 then gives a and the 250 others, its b and c
  // being refused: 1 + 251 = 252.
  expect(await migrateOldDatabases()).toEqual({ success: true, migratedCount: 252 })
  expect(await readTitles()).toEqual({ ...many, a: 'from 3', b: 'from 10', c: 'mine' })
  expect(localDb.restores).toBe(before + 1)
  expect(getMigratedDbNames()).toEqual([`${DB_NAME}_v10`, `${DB_NAME}_v3`])

  // With the table empty again no key would be refused, so a count of 0 shows that the files were
  // not read a second time.
  await localDb.remove('days_type', { where: [] })
  expect(await migrateOldDatabases()).toEqual({ success: true, migratedCount: 0 })
  expect([await readTitles(), localDb.restores]).toEqual([{}, before + 1])
})

test('a row that lacks what this release needs is completed', async () => {
  scanned = ['old_v1']
  await leaveOldFile('old_v1', { a: null })
  expect(await migrateOldDatabases()).toEqual({ success: true, migratedCount: 1 })
  const { data } = await localDb.select<Row>('days_type')
  expect(data).toEqual([{ _cid: 'a', title: '', sort_order: 0, create_time: null }])
})

test('a file with a table that cannot be copied is reported, keeps its other rows coming, and is tried again', async () => {
  scanned = ['old_v2', 'old_v1']
  await leaveOldFile('old_v1', { a: 'one' })
  await leaveOldFile('old_v2', { b: 'two' })
  // The old table has no _cid. A missing primary key is not filled in, so the insert fails with an
  // error that does not mean "present already".
  await run('old_v2', ['CREATE TABLE website (name)', "INSERT INTO website VALUES ('no key')"])
  const error = 'website: NOT NULL constraint failed: website._cid'
  expect(await migrateOldDatabases()).toEqual({ success: false, error })
  expect(await readTitles()).toEqual({ a: 'one', b: 'two' })
  expect(getMigratedDbNames()).toEqual(['old_v1'])

  await run('old_v2', 'DROP TABLE website')
  // The row b came over in the first run and is now refused as present, so nothing is counted, yet
  // the file is finished.
  expect(await migrateOldDatabases()).toEqual({ success: true, migratedCount: 0 })
  expect(getMigratedDbNames()).toEqual(['old_v1', 'old_v2'])
})

test('a file that cannot be recorded as done is no success', async () => {
  scanned = ['old_v1']
  await leaveOldFile('old_v1', { a: 'one' })
  vi.spyOn(storage, 'set').mockResolvedValue(false)
  expect(await migrateOldDatabases()).toEqual({ success: false, error: 'old_v1: 无法保存迁移记录' })
  // beforeEach does not undo this mock, so the test does it itself.
  vi.mocked(storage.set).mockRestore()
})
