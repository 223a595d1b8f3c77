/*
 * Opens outside addresses in the app's browser page, which shows them in an iframe, and checks
 * where a back press, the arrow and a bad address lead. Both tests move the app by its hash, with
 * the address as a query. They then read the frame's content and the pages of the app around it.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp } from './harness'

const inApp = (address: string) => `/pages/browser/browser?url=${encodeURIComponent(address)}`

const go = (page: Page, path: string) => page.evaluate((hash) => location.assign(`#${hash}`), path)

test('a framed site goes back by itself on a back press, and is left at once by the arrow', async () => {
  const { page } = await openApp()
  await page.context().route('https://site.test/*', (route) => {
    // Page n links to page n + 1, so the link tells where the frame stands: "to 3" means it shows
    // `/2`.
    const next = Number(new URL(route.request().url()).pathname.slice(1)) + 1
    return route.fulfill({ contentType: 'text/html', body: `<a href="/${next}">to ${next}</a>` })
  })
  await go(page, inApp('site.test/1'))
  const site = page.frameLocator('iframe')
  await page.getByRole('heading', { name: 'site.test' }).waitFor()
  await site.getByText('to 2').click()
  await site.getByText('to 3').click()
  await site.getByText('to 4').waitFor()
  await page.evaluate(() => history.back())
  await site.getByText('to 3').waitFor()

  await page.getByRole('button', { name: '菜单' }).tap()
  const [opened] = await Promise.all([page.waitForEvent('popup'), page.getByText('在浏览器中打开').tap()])
  // The frame stands at `/2` by now; what opens outside is the address the page was given.
  expect(opened.url()).toBe('https://site.test/1')

  await page.getByRole('button', { name: '返回' }).tap()
  await page.locator('iframe').waitFor({ state: 'detached' })
  expect(page.url()).toMatch(/pages\/index\/index$/)
})

test('a page of our own address cannot reach into the app, and no script address opens', async () => {
  const { page, address } = await openApp()
  await go(page, inApp(`${address}/readme/TOS.html`))
  await page.frameLocator('iframe').getByText('账号', { exact: true }).waitFor()
  const reaches = await page.frames()[1].evaluate(() => {
    try {
      // A refused access throws instead of giving a falsy value, so the refusal is caught below.
      return !!parent.document || !!localStorage
    } catch {
      return false
    }
  })
  expect(reaches).toBe(false)

  // URL parsers drop line breaks, which makes the second entry a script address too.
  for (const url of ['javascript:alert(1)', 'java\nscript:alert(1)', 'file:///etc/passwd', 'http://', '']) {
    await go(page, inApp(url))
    await page.locator('.page:not(.off)').getByText('网址无效').waitFor()
    expect(await page.locator('.page:not(.off) iframe').count()).toBe(0)
  }
})
