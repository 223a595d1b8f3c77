/*
 * Checks that backups, local and in the cloud, bring records back whole, and that a failed or
 * interrupted restore leaves the old ones in place. Database files are made and read here in Node
 * with the app's own SQLite modules, then passed through the page's file chooser and downloads.
 * Most tests follow one path: restoreFile puts known titles into the app, something goes well or
 * wrong, and readTitles takes a local backup to see what is really stored. The last two look at
 * the start of the app, with older data and with a database that cannot open.
 */
import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'
import { exportFile, loadSqlite, openInMemory } from '@/platform/database/sqlite'
import { Tables } from '@/platform/database/tables'
import { openApp, openSource } from './harness'

const PATH = '/pages/backup/backup'
/**
 * For steps that move 100,000 rows.
 */
const LONG = { timeout: 120_000 }
const sqlite = await loadSqlite()

/** A database file with rows of one table. */
function databaseOf(titles: string[]) {
  const database = openInMemory(sqlite)
  const tables = new Tables(database)
  // Tables only inserts here, so the table has to exist first.
  database.exec('CREATE TABLE days_type (_cid TEXT PRIMARY KEY, title TEXT, sort_order INTEGER, create_time INTEGER)')
  const items = titles.map((title, index) => ({ tableName: 'days_type', data: { _cid: `key ${index}`, title } }))
  tables.batchInsert({ items })
  return Buffer.from(exportFile(sqlite, database))
}

/**
 * The order of rowid is that of insertion, so comparing the titles also checks that rows come back
 * in order.
 */
const titlesIn = (file: Uint8Array) =>
  openInMemory(sqlite, new Uint8Array(file)).selectValues('SELECT title FROM days_type ORDER BY rowid')

/**
 * The name need not be exact: a card's button may hold more text than its title.
 */
const card = (page: Page, name: string) => page.locator('.page:not(.off)').getByRole('button', { name })

const confirm = (page: Page) => page.getByRole('button', { name: '确定' }).tap()

async function restoreFile(page: Page, name: string, buffer: Buffer) {
  // The wait has to begin before the tap that opens the chooser, or the event could be missed;
  // downloads are awaited in the same way.
  const chooser = page.waitForEvent('filechooser')
  await card(page, '本地恢复').tap()
  await (await chooser).setFiles({ name, mimeType: 'application/octet-stream', buffer })
  await page.getByRole('button', { name: '继续' }).tap()
}

async function readTitles(page: Page) {
  // Without a folder picker the app hands the file over as a browser download, which the test can
  // read.
  await page.evaluate(() => Object.assign(globalThis, { showDirectoryPicker: undefined }))
  const download = page.waitForEvent('download')
  await card(page, '本地备份').tap()
  await page.getByText(/数据库文件已保存为 app_basedata_\d{8}_\d{6}\.db/).waitFor()
  await confirm(page)
  return titlesIn(await readFile(await (await download).path()))
}

async function signUp(page: Page, account: string) {
  await page.getByRole('button', { name: '同意并继续' }).tap()
  await page.getByRole('button', { name: '去注册' }).tap()
  await page.getByPlaceholder('请输入账号').fill(account)
  await page.getByPlaceholder('请输入密码').fill('secret-1')
  await page.getByPlaceholder('请再次输入密码').fill('secret-1')
  await page.getByRole('button', { name: '立即注册' }).tap()
  await page.getByText('个人中心').waitFor()
}

/** For how long the page could not answer at most, in ms. */
const longestStop = (page: Page) =>
  page.evaluate(
    () =>
      new Promise<number>((found) => {
        // The buffered option also delivers long tasks from before the observer existed, so this
        // is called after the work to be measured. The promise settles with the first batch
        // delivered.
        const observer = new PerformanceObserver((tasks) =>
          found(Math.max(...tasks.getEntries().map(({ duration }) => duration))),
        )
        observer.observe({ type: 'longtask', buffered: true })
      }),
  )

/**
 * Returns while the restore is still running, so the caller can break it off or wait for its end.
 */
async function beginCloudRestore(page: Page) {
  await card(page, '云端恢复').tap()
  await page.getByRole('dialog').getByText('MB').tap()
  await page.getByRole('button', { name: '继续' }).tap()
  await page.getByText('请勿退出页面').waitFor(LONG)
}

test('100,000 records go to the cloud and come back whole; a restore broken off on the way changes nothing', async () => {
  // A profile on disk outlives the browser context, so the app can be closed in the middle and
  // opened again on the same data.
  const profile = await mkdtemp(join(tmpdir(), 'vexlo-browser-'))
  onTestFinished(() => rm(profile, { recursive: true, force: true }))
  // The quote and the Unicode line separator in each title would come back damaged if rows were
  // quoted or split carelessly on the way.
  const titles = Array.from({ length: 100_000 }, (_, index) => `第 ${index} 天 "\u2028`)

  let { page } = await openApp({ path: '/pages/login/login', profile })
  await signUp(page, 'backup1')
  await page.goto(new URL(`/#${PATH}`, page.url()).href)
  await restoreFile(page, 'many.db', databaseOf(titles))
  await page.getByText('本地恢复成功').waitFor(LONG)
  await confirm(page)
  await card(page, '云端备份').tap()
  // A count such as 1500 can only appear partway, as the full 100000 does not end in 500; the
  // progress is thus shown while reading goes on.
  await page.getByText(/正在读取 days_type（\d+500 条）/).waitFor(LONG)
  await page.getByText('已上传 1 个表的数据').waitFor(LONG)
  await confirm(page)
  // Now the device holds one row and the cloud 100,000, so the titles tell which of the two is in
  // place.
  await restoreFile(page, 'few.db', databaseOf(['mine']))
  await page.getByText('本地恢复成功').waitFor()
  await confirm(page)

  await beginCloudRestore(page)
  // Closes the browser in the middle of the restore; the next start must find the single row
  // untouched.
  await page.context().close()
  page = (await openApp({ path: PATH, profile })).page
  expect(await readTitles(page)).toEqual(['mine'])

  await beginCloudRestore(page)
  await page.getByText('已恢复 100000 条数据').waitFor(LONG)
  // The page was opened anew above, so the upload's tasks are not counted. It must not have been
  // blocked for a full second at a time.
  expect(await longestStop(page)).toBeLessThan(1000)
  await confirm(page)
  expect(await readTitles(page)).toEqual(titles)
}, 300_000)

test('a file that is no backup changes nothing', async () => {
  const { page } = await openApp({ path: PATH })
  // The extension is accepted in capitals too.
  await restoreFile(page, 'mine.DB', databaseOf(['mine']))
  await page.getByText('本地恢复成功').waitFor()
  await confirm(page)
  // The name passes but the content is no database, so this fails only after the user has
  // confirmed.
  await restoreFile(page, 'notes.db', Buffer.from('只是文字'))
  await page.getByText('本地恢复失败').waitFor()
  expect(await readTitles(page)).toEqual(['mine'])

  // Done by hand, since restoreFile would wait for a confirmation that does not come: the name
  // contains ".db" but does not end in it, and is turned down at once.
  const chooser = page.waitForEvent('filechooser')
  await card(page, '本地恢复').tap()
  await (await chooser).setFiles({ name: 'notes.db.txt', mimeType: 'text/plain', buffer: Buffer.from('') })
  await page.getByText('请选择 .db 备份文件').waitFor()
})

test('a cloud backup asks for a login, renews an expired token, and tells what went wrong', async () => {
  const { page } = await openApp({ path: PATH })
  await restoreFile(page, 'mine.db', databaseOf(['mine']))
  await page.getByText('本地恢复成功').waitFor()
  await confirm(page)
  await card(page, '云端备份').tap()
  await page.getByText('云端备份需要登录账号，是否前往登录？').waitFor()
  await page.getByRole('button', { name: '去登录' }).tap()
  await signUp(page, 'backup2')
  // Back from the user's page to the backup page, now signed in.
  await page.goBack()

  const upload = '**/files/*'
  // A bare 201 does not pass for a finished upload. It is given once, so the next attempt reaches
  // the server.
  await page.route(upload, (route) => route.fulfill({ status: 201 }), { times: 1 })
  await card(page, '云端备份').tap()
  await page.getByText('云端备份失败').waitFor()
  // The refused token is renewed without the user noticing, and the same tap ends in a finished
  // backup.
  await page.route('**/backup/token', (route) => route.fulfill({ json: { code: 401, msg: 'Token失效' } }), { times: 1 })
  await card(page, '云端备份').tap()
  await page.getByText('已上传 1 个表的数据').waitFor()
  await confirm(page)
  await page.getByText(/^今日已上传 \d{4}-\d\d-\d\d \d\d:\d\d$/).waitFor()
  // After a successful backup the card is locked for the day; the failed attempt above had not
  // locked it.
  expect(await card(page, '云端备份').isDisabled()).toBe(true)

  // Stays in force, so the download fails as well; the one-row backup is listed in bytes, not MB.
  await page.route(upload, (route) => route.fulfill({ status: 404 }))
  await card(page, '云端恢复').tap()
  await page.getByRole('dialog').getByText(' B').tap()
  await page.getByRole('button', { name: '继续' }).tap()
  await page.getByText('HTTP 404').waitFor()
  expect(await readTitles(page)).toEqual(['mine'])
})

test('the records of an earlier release arrive at the next start', async () => {
  // On this page the app's modules can be imported by path, which lets the test write to the old
  // database directly.
  const page = await openSource('/')
  await page.evaluate(async () => {
    const { dazivDatabase } = await import('@/platform/database')
    // The old table has no primary key, and its row must still arrive with the same _cid.
    const sql = ['CREATE TABLE days_type (_cid TEXT, title TEXT)', "INSERT INTO days_type VALUES ('a', 'old')"]
    await dazivDatabase.executeAsync({ databaseName: 'app_basedata_v27', sql })
  })
  await page.reload()
  await page.getByText('数据迁移完成').waitFor()
  const found = await page.evaluate(async () => (await import('@/database')).localDb.select('days_type'))
  expect(found.data).toMatchObject([{ _cid: 'a', title: 'old' }])
})

test('local data that cannot be opened is told of', async () => {
  const { page } = await openApp({ path: PATH })
  // The database cannot start without its worker script, and the page has to say so instead of
  // looking empty.
  await page.route('**/assets/worker-*.js', (route) => route.abort())
  await page.reload()
  await page.getByText('本地数据打开失败').waitFor()
})
