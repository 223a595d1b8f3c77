/*
 * Checks how the built app keeps itself in the browser's cache, and how a new build takes over
 * from an old one. Each test gets its own copy of the site and its own server, because it shuts
 * the server down or replaces the build. `keeps` compares the cache in the browser with the files
 * on disk, and a test goes on once the two agree.
 */
import { cpSync, mkdtempSync, readdirSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterEach, beforeEach, expect, inject, test } from 'vitest'
import { buildApp } from '../scripts/build'
import { listen } from '../server/listen'
import { openApp } from './harness'

let folder: string
let server: Awaited<ReturnType<typeof listen>>
/**
 * A function, since `folder` is a new one for each test.
 */
const site = () => join(folder, 'site')

beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'vexlo-offline-'))
  // The built site is shared with other tests, so the one that gets deleted and rebuilt is a copy.
  cpSync(inject('site'), site(), { recursive: true })
  server = await listen({ dataDir: join(folder, 'data'), built: site() })
})

afterEach(async () => {
  await server.close()
  rmSync(folder, { recursive: true })
})

/**
 * Paths as the browser asks for them: `<folder>/site/assets/a.js` becomes `/assets/a.js`. Read
 * from disk at each call, so the list of an old build has to be taken before it is deleted.
 */
const assets = () =>
  readdirSync(join(site(), 'assets'), { recursive: true, withFileTypes: true })
    .filter((file) => file.isFile())
    .map((file) => join(file.parentPath, file.name).slice(site().length))

const entry = (page: Page) => page.locator('script[type=module]').getAttribute('src')

/** Waits until the browser keeps exactly these assets, and a start page that names `script`. */
async function keeps(page: Page, paths: string[], script: string) {
  const kept = () =>
    page.evaluate(async () => {
      // Holds until a service worker is active.
      await navigator.serviceWorker.ready
      const cache = await caches.open('app')
      const files = (await cache.keys()).map(({ url }) => new URL(url).pathname)
      return {
        files: files.filter((path) => path.startsWith('/assets/')).sort(),
        start: await (await cache.match('/'))?.text(),
      }
    })
  // Both lists are sorted because the cache has an order of its own. They must be equal, so a file
  // left over fails as much as a missing one.
  const expected = { files: paths.toSorted(), start: expect.stringContaining(script) }
  await expect.poll(kept, { timeout: 30_000 }).toEqual(expected)
}

test('opens without a network after the first visit', async () => {
  const { page, address } = await openApp({ address: server.url, offline: true })
  await keeps(page, assets(), '/assets/')
  await server.close()

  // A new window shares the cache of the first, and with the server closed it has nothing else to
  // load from.
  const window = await page.context().newPage()
  await window.goto(address)
  await window.locator('.page').waitFor()
})

test('a new build shows at the next start and leaves open windows their files', async () => {
  const { page, address } = await openApp({ address: server.url, offline: true })
  const oldAssets = assets()
  const oldEntry = await entry(page)
  await keeps(page, oldAssets, '/assets/')

  rmSync(site(), { recursive: true })
  // Another folder for the assets, so no new path can equal an old one.
  buildApp(site(), '--assetsDir', 'assets/new')

  await page.reload()
  // The first reload still starts the old build from the cache, while the new one is being fetched
  // beside it.
  expect(await entry(page)).toBe(oldEntry)
  await keeps(page, [...oldAssets, ...assets()], '/assets/new/')

  const second = await page.context().newPage()
  await second.goto(address)
  expect(await entry(second)).toMatch('/assets/new/')
  // Time in which the new window could clear away the files of the old one.
  await second.waitForTimeout(500)
  await keeps(second, [...oldAssets, ...assets()], '/assets/new/')

  // With the second window closed and the first one reloaded, no window needs the old files, and
  // they must leave the cache.
  await second.close()
  await page.reload()
  await keeps(page, assets(), '/assets/new/')
})
