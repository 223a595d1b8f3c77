/*
 * Sends real touch input to the pager and the sorting demo and checks where things come to rest.
 * Pages are followed by the text in `output` and by scroll positions, tiles by the order of the
 * list items. The steps within a test build on each other: every swipe starts from the page or
 * order that the one before left behind.
 */
import { expect, test } from 'vitest'
import { drag } from './finger'
import { openSource } from './harness'

test('a pager turns one page a swipe, keeps covered pages as they are and lets lists scroll', async () => {
  const page = await openSource('/gallery/#/vx-pager')
  // What is left over when the scroll position is divided by the page width: 0 at rest, but 125 at
  // 500 with pages 375 wide. `says` expects two zeros, for the outer pager and the one inside it.
  const restOf = (pagers: Element[]) => pagers.map((pager) => pager.scrollLeft % pager.clientWidth)
  /** A page counts as soon as more than half of it shows: the next finger waits until it has come to rest. */
  async function says(text: string) {
    await page.locator('output', { hasText: text }).waitFor()
    await expect.poll(() => page.locator('.vx-pager').evaluateAll(restOf)).toEqual([0, 0])
  }
  await says('第 2 页，里面第 1 页')

  // Mostly upwards with a slight drift to the left: the list must scroll and the pager stay.
  // Resting before the lift keeps the list from gliding on, so `kept` is a settled value.
  await drag(page, [300, 600], [270, 250], { rest: 300 })
  const second = page.locator('.pager > section').nth(1)
  await expect.poll(() => second.evaluate((section) => section.scrollTop)).toBeGreaterThan(200)
  const kept = await second.evaluate((section) => section.scrollTop)

  await drag(page, [320, 400], [60, 400])
  await says('第 3 页，里面第 1 页')
  await drag(page, [320, 400], [60, 400])
  await says('第 4 页，里面第 1 页')
  // The outer pager is on page 4, so this swipe turns the pager inside it. The way back is the
  // same: first the inner pager returns to its page 1, and the next swipe turns the outer one to
  // page 3.
  await drag(page, [320, 400], [60, 400])
  await says('第 4 页，里面第 2 页')
  await drag(page, [60, 400], [320, 400])
  await says('第 4 页，里面第 1 页')
  await drag(page, [60, 400], [320, 400])
  await says('第 3 页')

  // After this tap the swipe must do nothing. Had it turned the page, the list of passed pages
  // would hold a further 4 after `[ 3, 4, 3 ]`.
  await page.getByRole('button', { name: '没锁' }).tap()
  await drag(page, [320, 400], [60, 400])
  await page.getByRole('button', { name: '2', exact: true }).tap()
  await says('第 2 页，里面第 1 页，经过 [ 3, 4, 3 ]')
  await expect.poll(() => second.evaluate((section) => section.getBoundingClientRect().x)).toBe(0)
  expect(await second.evaluate((section) => section.scrollTop)).toBe(kept)
})

test('a pager that is called back as it sets out stays on its page', async () => {
  const page = await openSource('/gallery/#/vx-pager')
  await page.locator('output', { hasText: '第 2 页' }).waitFor()
  // Both clicks run inside the page with a single frame between them, so the second comes while
  // the first turn is still under way.
  await page.evaluate(async () => {
    for (const text of ['4', '2']) {
      ;[...document.querySelectorAll('button')].find((button) => button.textContent?.trim() === text)?.click()
      await new Promise(requestAnimationFrame)
    }
  })
  // A fixed wait, because a late turn to page 4 would give no signal to wait for.
  await page.waitForTimeout(1000)
  expect(await page.locator('output').textContent()).toContain('第 2 页，')
})

test('a tile in the hand stays under the finger, and the others make room until it is dropped', async () => {
  const page = await openSource('/gallery/#/drag-order')
  const order = (list: number) => page.locator('ul').nth(list).locator('li').allTextContents()
  await page.locator('li').first().waitFor()

  const float = page.locator('.float')
  // The finger travels from (46, 30) to (236, 90), that is by 190 and 60. A tile that began at the
  // corner (0, 0) must float at exactly that offset while it is held.
  const before = async () => expect(await float.boundingBox()).toMatchObject({ x: 190, y: 60 })
  await drag(page, [46, 30], [236, 90], { hold: 400, rest: 300, before })
  await float.waitFor({ state: 'detached' })
  expect((await order(0)).join('')).toBe('二三四五六七一八九十')

  // Stops 22 pixels above the lower edge of the 812 pixel high screen and rests there, which gives
  // the list time to scroll on under the row. Row 3 ends up behind row 24.
  await drag(page, [180, 300], [180, 790], { hold: 400, rest: 1500 })
  await float.waitFor({ state: 'detached' })
  expect((await order(1)).slice(-2)).toEqual(['第 24 行', '第 3 行'])

  // Without a hold the same kind of movement is a plain scroll, so the order stays.
  await drag(page, [180, 400], [180, 600])
  expect((await order(1)).slice(-2)).toEqual(['第 24 行', '第 3 行'])
})
