/*
 * Measures how long a page takes to open from a tap, for each page of the app that is no tab and
 * has its .vue file. All pages are opened in turn on one phone, each from a tab page and back to
 * it, and the five slowest are told.
 */
import { existsSync } from 'node:fs'
import type { Page } from 'playwright-core'
import { PAGES } from '../src/pages.ts'
import { median, tapToFrame, tell, withSlowPhones } from './measuring.ts'

/** From the tap on a link to the frame that shows the page, in milliseconds. */
async function tapToContent(page: Page, path: string) {
  await page.evaluate((path) => {
    const link = document.body.appendChild(document.createElement('a'))
    link.id = 'bench'
    link.href = `#/${path}`
    link.style.cssText = 'position: fixed; inset: 300px 100px; z-index: 9999'
    // Gone after its tap, so that the next call finds a single #bench.
    link.addEventListener('click', () => link.remove())
  }, path)
  // The path in the selector makes sure that the new page has content, not the one being left.
  const time = await tapToFrame(page.locator('#bench'), `.page:not(.off)[data-page="${path}"] .page-body > *`)
  await page.goBack()
  // The next tap must wait until the tab is back in front.
  await page.locator('.page.tab:not(.off)').waitFor()
  return time
}

await withSlowPhones(async (address, openPhone) => {
  const page = await openPhone()
  await page.goto(address)
  await page.locator('.page.tab').waitFor()
  const times = new Map<string, number>()
  for (const { path, tab } of PAGES) {
    if (tab !== undefined || !existsSync(`src/${path}.vue`)) continue
    // This first opening is not counted: it loads the page's code, and the three after it measure
    // opening alone.
    await tapToContent(page, path)
    times.set(
      path,
      median([await tapToContent(page, path), await tapToContent(page, path), await tapToContent(page, path)]),
    )
  }
  console.log(`${times.size} pages opened again, the slowest:`)
  const slowestFirst = [...times].sort(([, a], [, b]) => b - a)
  for (const [path, time] of slowestFirst.slice(0, 5)) tell(`From the tap to ${path}`, time, 'ms', 100)
})
