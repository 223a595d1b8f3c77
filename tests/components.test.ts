/*
 * Tries single components on their gallery pages with real touches, keys and mouse clicks. The
 * gallery writes what a component reports into the page, and the tests read it there as text.
 * `drag` supplies the gestures that a plain tap cannot: pulls, scrolls, long presses and fingers
 * that stray.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openSource } from './harness'

type Point = [x: number, y: number]

/** A finger that goes from one point to another, rests there for `rest` ms and is lifted. */
async function drag(page: Page, [x, y]: Point, [toX, toY]: Point, rest = 0) {
  // Goes through the DevTools protocol, as Playwright's own touchscreen offers a tap but no
  // movement.
  const devtools = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints })
  const steps = 8
  await touch('touchStart', { x, y })
  // Eight even moves, 20 ms apart: from y 150 to 280 the finger advances 16.25 px at a time, like
  // a pull and not a jump.
  for (let step = 1; step <= steps; step++) {
    await page.waitForTimeout(20)
    await touch('touchMove', { x: x + ((toX - x) * step) / steps, y: y + ((toY - y) * step) / steps })
  }
  // A finger that rests has lost its speed when it is lifted, so distance alone can decide.
  await page.waitForTimeout(rest)
  await touch('touchEnd')
}

test('the bar stays while the content scrolls, and the content fits what the keyboard leaves', async () => {
  const page = await openSource('/gallery/#/vx-layout')
  await page.getByText('764 px').waitFor()
  const bar = await page.locator('.nav-bar').boundingBox()
  await page.locator('.content').evaluate((content) => content.scrollTo(0, 500))
  expect(await page.getByText('764 px').boundingBox()).toMatchObject({ y: expect.toSatisfy((y) => y < 0) })
  expect(await page.locator('.nav-bar').boundingBox()).toEqual(bar)
  // A lower window stands in for the keyboard: of 500 px the content gets 452, which leaves 48 for
  // the rest.
  await page.setViewportSize({ width: 375, height: 500 })
  await page.getByText('452 px').waitFor()
})

test('the search box tells every edit, and a clearing before the empty text', async () => {
  const page = await openSource('/gallery/#/vx-layout')
  await page.getByText('搜索 / 标题').tap()
  await page.getByRole('textbox').pressSequentially('ab')
  await page.getByLabel('清除').tap()
  // Typed at whatever has the focus, so the field must have kept it through the clearing.
  await page.keyboard.type('c')
  await page.keyboard.press('Enter')
  expect((await page.locator('output').allTextContents()).slice(1)).toEqual([
    'search-input “a”',
    'search-input “ab”',
    'search-clear',
    'search-input “”',
    'search-input “c”',
    'search-submit “c”',
  ])
})

test('a sheet closes on a long pull, a tap beside it and a back press, not on a short pull or a scroll', async () => {
  const page = await openSource('/gallery/#/daziv-bottom-pop')
  const sheet = page.getByRole('dialog')
  // The sheet slides, hence the poll for its resting place. A missing box counts as 0 and keeps
  // the poll going.
  const settles = () => expect.poll(async () => Math.round((await sheet.boundingBox())?.y ?? 0)).toBe(122)
  const open = async () => {
    await page.getByRole('button', { name: '长的' }).tap()
    await settles()
  }
  const closes = async () => {
    await sheet.waitFor({ state: 'detached' })
    expect(await page.locator('main p').textContent()).toBe('cancel')
  }

  await open()
  // 130 px is too short a pull, and the sheet returns; the 350 px further down are enough to close
  // it.
  await drag(page, [180, 150], [180, 280], 150)
  await settles()
  await drag(page, [180, 600], [180, 300])
  // The stroke before scrolled the content about 300 px, so this one of 100 px downwards scrolls
  // back and must not pull the sheet.
  await drag(page, [180, 300], [180, 400])
  await settles()
  await drag(page, [180, 150], [180, 500], 150)
  await closes()

  await open()
  // y 60 lies above the sheet, whose top rests at 122.
  await page.touchscreen.tap(180, 60)
  await closes()

  await open()
  await page.goBack()
  await closes()
  expect(page.url()).toContain('daziv-bottom-pop')
})

test('a long press is not a tap as well, and a finger that strays presses nothing', async () => {
  const page = await openSource('/gallery/#/vx-long-press')
  const card = page.getByText('点一下')
  // The sum at the end: this tap and the last click make 2 taps; the press that strays 5 px and
  // the held mouse make 2 long presses. The finger that moves 40 px adds to neither.
  await card.tap()
  await drag(page, [180, 100], [185, 105], 700)
  await drag(page, [180, 100], [180, 140], 700)
  await card.click({ delay: 700 })
  await card.click()
  await page.getByText('点了 2 次，长按 2 次').waitFor()
})

test('HTML from outside runs no script, covers nothing and never leads the app away', async () => {
  const page = await openSource('/gallery/#/safe-html')
  const box = page.locator('.safe-html')
  await box.getByText('最后一段').waitFor()
  expect(await box.locator('script, style, iframe, svg, [onerror], [href^=javascript]').count()).toBe(0)
  expect(await page.title()).toBe('safe-html')
  // Fails when something lies over it.
  await page.getByText('点了：').tap()

  // Sent straight to the link, without a real pointer; the app must report the address and stay
  // where it is.
  await box.getByRole('link', { name: '链接', exact: true }).dispatchEvent('click')
  await page.getByText('点了：https://example.com/a').waitFor()
  expect(page.url()).toContain('safe-html')
})
