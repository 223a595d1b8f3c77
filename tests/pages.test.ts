/*
 * Drives the page stack of the small test app in a browser and checks it from two sides: which
 * page elements stand in the document, and what the pages wrote into the log. The tests themselves
 * run in Node, so they reach the stack's functions and the log inside page.evaluate and get plain
 * values back. Moves come from those functions as well as from the browser's back, forward, reload
 * and address, and expectOpen judges both in the same way.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, openSource } from './harness'

type Pages = typeof import('@/platform/pages')
declare const pages: Pages
declare const log: string[]

const open = () => openSource('/tests/stack/')

const current = (page: Page) => page.locator('.page:not(.off) .test-page')

/** The addresses of all living pages, the one in front last. */
const expectOpen = (page: Page, urls: string[]) =>
  expect
    .poll(() =>
      page
        .locator('.page')
        .evaluateAll((all) =>
          all
            .toSorted((a, b) => Number(b.classList.contains('off')) - Number(a.classList.contains('off')))
            .map((one) => one.querySelector<HTMLElement>('.test-page')?.dataset.url ?? 'unloaded'),
        ),
    )
    .toEqual(urls)

/**
 * Emptying the log while reading it means that each call answers just what happened since the one
 * before.
 */
const takeLog = (page: Page) => page.evaluate(() => log.splice(0))

test('a covered page keeps its input, its scroll and its frames; the same route stands twice', async () => {
  const page = await open()
  await current(page).getByLabel('text').fill('kept')
  await page.frameLocator('iframe').locator('input').fill('kept in the frame')
  await page.locator('.page-body').evaluate((body) => body.scrollTo(0, 700))

  // encodeURIComponent turns the percent sign itself into %25, so 50%25 travels as 50%2525 and one
  // decoding gives the text back; a second one would leave 50%.
  await page.evaluate(() => pages.openPage(`/note?text=${encodeURIComponent('50%25 & a=b?')}`))
  await page.evaluate(() => pages.openPage('/note?url=http://b.com/?x=1'))
  await expectOpen(page, ['home', 'note?text=50%2525%20%26%20a%3Db%3F', 'note?url=http://b.com/?x=1'])
  expect(await page.locator('output').allTextContents()).toEqual([
    '{}',
    '{"text":"50%25 & a=b?"}',
    '{"url":"http://b.com/?x=1"}',
  ])

  expect(await page.evaluate(() => pages.back(2))).toBe(true)
  await expectOpen(page, ['home'])
  expect(await current(page).getByLabel('text').inputValue()).toBe('kept')
  expect(await page.frameLocator('iframe').locator('input').inputValue()).toBe('kept in the frame')
  expect(await page.locator('.page-body').evaluate((body) => body.scrollTop)).toBe(700)
})

test('pages hear when they show, hide and close, and answer their opener', async () => {
  const page = await open()
  await current(page).waitFor()
  // Not awaited here, since the promise settles when the note answers, and the click for that
  // comes further down; waiting now would hang the test.
  const answer = page.evaluate(
    () => new Promise((answered) => pages.openPage('/note', { answer: (value: number) => answered(value) })),
  )
  await expectOpen(page, ['home', 'note'])
  await current(page).getByText('answer').click()
  expect(await answer).toBe(42)
  await page.goBack()
  await expectOpen(page, ['home'])
  expect(await takeLog(page)).toEqual(['show home', 'hide home', 'show note', 'show home', 'close note'])

  const setVisibility = (state: string) =>
    page.evaluate((now) => {
      // An own property hides the browser's getter. It must stay configurable, or the second call
      // could not change the value from hidden to visible.
      Object.defineProperty(document, 'visibilityState', { value: now, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, state)
  await setVisibility('hidden')
  await setVisibility('visible')
  expect(await takeLog(page)).toEqual(['hide home', 'show home'])
})

test('a page with unsaved work stays on the first back press, a tab page too', async () => {
  const page = await open()
  const unsaved = () => current(page).getByLabel('unsaved').check()
  await page.evaluate(() => pages.openPage('/note'))
  await unsaved()
  await page.goBack()
  await expect.poll(() => takeLog(page)).toContain('keep note')
  await expectOpen(page, ['home', 'note'])
  // The work is still unsaved, but one press has already been held back, so this one closes the
  // note.
  await page.goBack()
  await expectOpen(page, ['home'])

  await unsaved()
  await page.goBack()
  await expect.poll(() => takeLog(page)).toContain('keep home')
  await expectOpen(page, ['home'])
  await page.goBack()
  await expect.poll(() => page.url()).toBe('about:blank')
})

test('the stack outlives a reload and follows the browser back and forward', async () => {
  const page = await open()
  await page.evaluate(() => pages.openPage('/note?n=1'))
  await page.evaluate(() => pages.openPage('/note?n=2'))
  await page.reload()
  // After a reload just the front page loads its content. A covered one has no .test-page inside
  // until going back brings it to the front.
  await expectOpen(page, ['unloaded', 'unloaded', 'note?n=2'])
  await page.goBack()
  await expectOpen(page, ['unloaded', 'note?n=1'])
  await page.goForward()
  await expectOpen(page, ['unloaded', 'note?n=1', 'note?n=2'])
  // Replacing puts n=3 in the place of n=2 without a new step in the history, so two steps back
  // from it reach home; with a step added they would end at n=1.
  await page.evaluate(() => pages.replacePage('/note?n=3'))
  await page.evaluate(() => pages.back(2))
  await expectOpen(page, ['home'])
})

test('tabs live side by side and close what stood above them; a relaunch closes all', async () => {
  const page = await open()
  await current(page).getByLabel('text').fill('kept')
  await page.evaluate(() => pages.openPage('/note'))
  await page.evaluate(() => pages.switchTab('/mine'))
  await expectOpen(page, ['home', 'mine'])
  await page.evaluate(() => pages.switchTab('/home'))
  expect(await current(page).getByLabel('text').inputValue()).toBe('kept')
  // No page stands above the tab, so there is nothing to close and back answers false.
  expect(await page.evaluate(() => pages.back())).toBe(false)
  await page.evaluate(() => pages.relaunch('/mine'))
  await expectOpen(page, ['mine'])
})

test('an address in the browser opens its page; one without a page leads home or changes nothing', async () => {
  const page = await openSource('/tests/stack/#/note?n=1')
  await expectOpen(page, ['note?n=1'])
  await page.evaluate(() => {
    location.hash = '#/note?n=2'
  })
  await expectOpen(page, ['note?n=1', 'note?n=2'])
  await takeLog(page)
  // Each address fails in its own way: later has an entry but no loader, nowhere has no entry, and
  // the loader of broken rejects. Awaiting them in turn fixes the order in the log.
  const failures = await page.evaluate(async () => [
    await pages.openPage('/later'),
    await pages.openPage('/nowhere'),
    await pages.openPage('/broken'),
  ])
  expect(failures.map((result) => !result.ok && result.reason)).toEqual(['unbuilt', 'unknown', 'failed'])
  expect(await takeLog(page)).toEqual(['unbuilt /later', 'unknown /nowhere', 'failed /broken'])
  await expectOpen(page, ['note?n=1', 'note?n=2'])

  await page.evaluate(() => pages.back(2))
  await page.evaluate(() => pages.back())
  await expectOpen(page, ['home'])
  expect(await page.title()).toBe('首页')

  const lost = await openSource('/tests/stack/#/later')
  await expectOpen(lost, ['home'])
})

test('a second tap opens no second page', async () => {
  const page = await open()
  await page.evaluate(() => Promise.all([pages.openPage('/note'), pages.openPage('/note')]))
  await expectOpen(page, ['home', 'note'])
})

test('a landscape page lies on its side on an upright phone', async () => {
  const page = await open()
  await page.evaluate(() => pages.openPage('/film'))
  await current(page).waitFor()
  // offsetWidth and offsetHeight ignore CSS transforms, while getBoundingClientRect includes them.
  // A layout of 812 by 375 that covers 375 by 812 on the screen has therefore been turned by a
  // quarter.
  const box = await page.locator('.page:not(.off)').evaluate((element: HTMLElement) => {
    const { width, height } = element.getBoundingClientRect()
    return { across: element.offsetWidth, down: element.offsetHeight, width, height }
  })
  expect(box).toEqual({ across: 812, down: 375, width: 375, height: 812 })
})

test('the built app starts on its first tab', async () => {
  const { page } = await openApp()
  expect(await page.getByRole('button', { name: '首页' }).getAttribute('aria-current')).toBe('page')
})
