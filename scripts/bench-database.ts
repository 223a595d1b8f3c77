/*
 * Times the app's database in a real browser: a Vite server serves scripts/database, whose page
 * puts its benchmark on the global object, and this process calls it from outside. All that the
 * run writes, from Vite's cache to the browser's profile, stands in one temporary folder.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { createServer } from 'vite'
import { findChromium } from './chromium.ts'
import type { Benchmark } from './database/main.ts'
import { median, tell } from './measuring.ts'

/**
 * Exists only in the page. The callbacks given to evaluate are sent there as text and run there.
 */
declare const benchmark: Benchmark

const folder = mkdtempSync(join(tmpdir(), 'vexlo-bench-'))
/**
 * Port 0 takes any free port, so the address must be read from resolvedUrls after listening.
 */
const server = await createServer({
  cacheDir: join(folder, 'vite'),
  server: { port: 0, hmr: false, watch: null },
  logLevel: 'warn',
})
await server.listen()
// A private window would keep the files in memory, and each write would be a question to the browser.
const browser = await chromium.launchPersistentContext(join(folder, 'browser'), { executablePath: findChromium() })
const page = await browser.newPage()
await page.goto(`${server.resolvedUrls?.local[0]}scripts/database/`)

tell('10,000 awaited inserts, against SQLite alone', await page.evaluate(() => benchmark.compareInserts()), '×', 1.3)
tell('1,000 records out of 100,000', median(await page.evaluate(() => benchmark.timeSelects())), 'ms', 30)

// The browser and the server go before the folder, as both keep files in it.
await browser.close()
await server.close()
rmSync(folder, { recursive: true })
