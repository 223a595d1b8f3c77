/*
 * Checks that the database in the browser loses no row it has confirmed, whatever happens to its
 * windows, its worker or the browser itself. The calls run inside a page through the global
 * `database`, and results come back to the test as plain values. Windows of one browser context
 * share their storage, which is how the tests set two writers against each other. The remaining
 * cases take something away: space, private files, the worker script or the whole process.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type BrowserContext, chromium, type Page } from 'playwright-core'
import { expect, inject, onTestFinished, test } from 'vitest'
import { openSource } from './harness'
import './database/main'

const open = () => openSource('/tests/database/')

/**
 * Same context and same address, so both windows work on the same stored database.
 */
async function openSecond(page: Page) {
  const second = await page.context().newPage()
  await second.goto(page.url())
  return second
}

const makeTable = (page: Page) =>
  page.evaluate(() =>
    database.initTableAsync({
      databaseName: 'test',
      tableName: 'notes',
      fields: [{ name: 'id', type: 'TEXT', primaryKey: true }],
    }),
  )

/** Inserts one row after the other; answers how many were taken. */
const write = (page: Page, mark: string, count: number) =>
  page.evaluate(
    async ([mark, count]) => {
      let taken = 0
      for (let i = 0; i < count; i++) {
        const data = { id: `${mark}${i}` }
        const result = await database.insertAsync({ databaseName: 'test', tableName: 'notes', data })
        // A refused row is not an error here; it merely lowers the count.
        if (result.code === 200) taken++
      }
      return taken
    },
    [mark, count] as const,
  )

const readIds = (page: Page) =>
  page.evaluate(async () => {
    const found = await database.selectAsync<{ id: string }>({ databaseName: 'test', tableName: 'notes' })
    // On failure the message takes the place of the ids, so a failed comparison shows the reason.
    return found.data?.map(({ id }) => id) ?? found.msg
  })

async function writeFromTwoWindows(page: Page) {
  await makeTable(page)
  const second = await openSecond(page)
  // The marks keep the ids apart, `a0` to `a9` and `b0` to `b9`, so no row can be refused as a
  // duplicate key.
  expect(await Promise.all([write(page, 'a', 10), write(second, 'b', 10)])).toEqual([10, 10])
  expect(await readIds(page)).toHaveLength(20)
  // With the first window closed and the second reloaded, the rows have to come from storage and
  // not from memory.
  await page.close()
  await second.reload()
  expect(await readIds(second)).toHaveLength(20)
}

test('two windows that write at once lose nothing, and a reload keeps every row', async () => {
  await writeFromTwoWindows(await open())
})

test('a transaction in one window keeps the other waiting, up to its end or that of its window', async () => {
  const page = await open()
  await makeTable(page)
  const second = await openSecond(page)
  const begin = () =>
    page.evaluate(async () => {
      const { data } = await database.beginAsync({ databaseName: 'test' })
      await data?.insertAsync({ databaseName: 'test', tableName: 'notes', data: { id: 'a' } })
      // A transaction has methods and cannot be handed to the test, so it stays in the window,
      // where the commit finds it.
      Object.assign(globalThis, { begun: data })
    })
  await begin()
  // Not awaited yet: this write cannot finish before the commit on the next line.
  const waiting = write(second, 'b', 1)
  await page.evaluate(() => (globalThis as unknown as { begun: typeof database }).begun.commitAsync())
  await waiting
  expect(await readIds(page)).toEqual(['a', 'b0'])

  // An empty `where` removes every row, which gives the second half a clean start.
  await page.evaluate(() => database.removeAsync({ databaseName: 'test', tableName: 'notes', where: [] }))
  await begin()
  const next = write(second, 'c', 1)
  // The window goes without a commit. Its row `a` must vanish with it, and the waiting write must
  // get its turn.
  await page.close()
  await next
  expect(await readIds(second)).toEqual(['c0'])
})

test('a hidden window, which may soon be frozen, lets go of the files by itself', async () => {
  const page = await open()
  await makeTable(page)
  const holders = () =>
    page.evaluate(async () => {
      const { held = [] } = await navigator.locks.query()
      return held.filter(({ name }) => name === 'daziv-database').length
    })
  expect(await holders()).toBe(1)
  await page.evaluate(() => {
    // An own property hides the one the document inherits; the event then tells the page, as a
    // real change would.
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' })
    document.dispatchEvent(new Event('visibilitychange'))
  })
  await expect.poll(holders).toBe(0)
  // A hidden window can still write: it takes the lock again for this and lets go afterwards.
  expect(await write(page, 'a', 1)).toBe(1)
  await expect.poll(holders).toBe(0)
})

/** A row too large for the space left is refused, and everything else stays. */
async function fillUp(page: Page) {
  const refused = await page.evaluate(async () => {
    // Five letters a million times make 5,000,000 characters, more than twice the 2,000,000 that
    // either caller leaves room for.
    const data = { id: 'large'.repeat(1_000_000) }
    const result = await database.insertAsync({ databaseName: 'test', tableName: 'notes', data })
    return result.code
  })
  expect(refused).toBe(500)
  expect(await write(page, 'small', 1)).toBe(1)
  // Expects the caller to have written `a0` and nothing else.
  expect(await readIds(page)).toEqual(['a0', 'small0'])
}

test('a full browser says so and keeps what it has', async () => {
  const page = await open()
  await makeTable(page)
  await write(page, 'a', 1)
  const { href, origin } = new URL(page.url())
  const browser = await page.context().newCDPSession(page)
  // Leaves the page first, so that the database is opened anew under the smaller quota.
  await page.goto('about:blank')
  await browser.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 2_000_000 })
  await page.goto(href)
  await fillUp(page)
})

test('a browser without private files keeps rows too, each before it is answered', async () => {
  const page = await open()
  await page.context().route('**/database/worker.ts*', async (route) => {
    const response = await route.fetch()
    // Runs ahead of the worker's own statements, so the worker finds no synchronous file access
    // and has to store its files in IndexedDB.
    const lacks = 'delete FileSystemFileHandle.prototype.createSyncAccessHandle'
    // Imitates a full store: a file above 2,000,000 goes through `add`, which fails when the name
    // is taken, while `put` would replace it. That needs a file stored before, hence the row
    // written ahead of `fillUp`.
    const refuses = `const { put, add } = IDBObjectStore.prototype
      IDBObjectStore.prototype.put = function (file, name) {
        return (file.length > 2_000_000 ? add : put).call(this, file, name)
      }`
    await route.fulfill({ response, body: `${lacks}\n${refuses}\n${await response.text()}` })
  })
  await page.reload()
  await makeTable(page)
  await write(page, 'a', 1)
  await fillUp(page)
  await page.reload()
  // The next step writes `a0` again and expects exactly 20 rows, so the rows from before must go.
  await page.evaluate(() => database.removeAsync({ databaseName: 'test', tableName: 'notes', where: [] }))
  await writeFromTwoWindows(page)
})

test('a worker that did not load gets another chance', async () => {
  const page = await open()
  await page.context().route('**/database/worker.ts*', (route) => route.abort())
  expect((await makeTable(page)).code).toBe(500)
  // No reload follows: the same page has to start its worker afresh on the next call.
  await page.context().unrouteAll()
  expect((await makeTable(page)).code).toBe(200)
})

test('a browser killed while it writes opens with every row that was answered', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'vexlo-browser-'))
  const start = () => chromium.launchPersistentContext(folder, { executablePath: inject('chromium') })
  let browser: BrowserContext = await start()
  // Reads `browser` at the end of the test, so it closes the second browser if that one has
  // started by then.
  onTestFinished(async () => {
    await browser.close()
    await rm(folder, { recursive: true, force: true })
  })
  const visit = async () => {
    const page = await browser.newPage()
    await page.goto(new URL('/tests/database/', inject('sources')).href)
    return page
  }

  const page = await visit()
  await makeTable(page)
  const answered: string[] = []
  // The ids are collected outside the browser, where they outlive the crash.
  await page.exposeFunction('tell', (id: string) => answered.push(id))
  void page
    .evaluate(async () => {
      // Has no end of its own; the crash breaks it off, and the rejection that follows is
      // expected.
      for (let i = 0; ; i++) {
        const data = { id: `a${i}` }
        const result = await database.insertAsync({ databaseName: 'test', tableName: 'notes', data })
        if (result.code === 200) await (globalThis as unknown as { tell(id: string): Promise<void> }).tell(data.id)
      }
    })
    .catch(() => {})
  await expect.poll(() => answered.length).toBeGreaterThan(50)
  const killer = await browser.browser()?.newBrowserCDPSession()
  // Listens for the end while sending the crash, whose own call may fail because the browser is
  // gone.
  await Promise.all([browser.waitForEvent('close'), killer?.send('Browser.crash').catch(() => {})])

  browser = await start()
  // Rows may also be there that were written but not yet reported, so the answered ones need only
  // be among them.
  expect(await readIds(await visit())).toEqual(expect.arrayContaining(answered))
})
