/*
 * Tries the home page of the built app: its tabs, its tool lists, the search, the announcement and
 * the menu of a tool. Most of the work is timing. Requests are held back, failed or released by
 * route handlers, and reloads show what the app has stored. `openHome` brings a test to the latest
 * tools with rows on screen, and the helpers above it read the tabs and rows from there.
 */
import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { drag } from './finger'
import { openApp } from './harness'

/**
 * Matches the requests for data by a path segment, so the app's own files still load while these
 * are blocked.
 */
const CALLS = /\/(api|tool)\//

const active = (page: Page) => page.locator('[role=tab][aria-selected=true]')
const rows = (page: Page) => page.locator('.tool-row b')

/** The first entries of the directory in sight. */
const shows = (page: Page, ...names: string[]) =>
  expect
    .poll(async () => (await page.locator('.sub-tool-tab .tool-row b').allTextContents()).slice(0, names.length))
    .toEqual(names)

async function openHome() {
  const { page } = await openApp()
  // An announcement that arrives after the letter has gone would show at once.
  await page.waitForLoadState('networkidle')
  await page.getByRole('tab', { name: '最新工具' }).tap()
  // Later steps read or press rows at once, so the list has to be there first.
  await rows(page).first().waitFor()
  return page
}

test('tabs turn by a swipe or a tap, keep their place in the list, and the last one comes back', async () => {
  const page = await openHome()
  const scroller = page.locator('.scroller').first()
  await drag(page, [180, 600], [180, 300], { rest: 300 })
  await expect.poll(() => scroller.evaluate((list) => list.scrollTop)).toBeGreaterThan(100)
  // Kept to compare after a swipe away and back: the list must return at exactly this position.
  const place = await scroller.evaluate((list) => list.scrollTop)

  await drag(page, [320, 400], [60, 400])
  await expect.poll(() => active(page).textContent()).toBe('趣图')
  await page.getByText('今日不营业').or(page.getByText('躺平')).first().waitFor()
  await drag(page, [60, 400], [320, 400])
  await expect.poll(() => active(page).textContent()).toBe('最新工具')
  expect(await scroller.evaluate((list) => list.scrollTop)).toBe(place)

  await page.getByRole('tab', { name: '文案' }).tap()
  await page.getByText('早安').waitFor()
  await page.reload()
  await page.getByText('早安').waitFor()
  expect(await active(page).textContent()).toBe('文案')
})

test('lists paint from what was kept while the network says nothing, and say so when there is nothing', async () => {
  const page = await openHome()
  const names = await rows(page).allTextContents()
  // A promise that never settles: the request is neither answered nor refused, as on a network
  // that hangs.
  const silence = () => new Promise<void>(() => {})
  await page.route(CALLS, silence)
  await page.reload()
  await rows(page).first().waitFor()
  // With all data calls hanging, these names can come from storage alone.
  expect(await rows(page).allTextContents()).toEqual(names)
  await page.unroute(CALLS, silence)

  // A second phone with empty storage. It starts on another page so that the home page has not
  // fetched and kept its lists before the calls are cut off.
  const { page: other } = await openApp({ path: '/pages/set/set' })
  await other.route(CALLS, (route) => route.abort())
  // Differs from the current address in the hash alone, so the app changes its page without being
  // loaded again.
  await other.goto(other.url().replace(/#.*/, '#/pages/index/index'))
  await other.getByText('网络连接失败').waitFor()
  await other.unroute(CALLS)
  await other.getByRole('button', { name: '重新加载' }).tap()
  await rows(other).first().waitFor()
})

test('what was typed last decides the list, however late the earlier search is answered', async () => {
  const page = await openHome()
  await page.getByRole('tab', { name: '文案' }).tap()
  await page.getByText('早安').waitFor()

  let late: Route | undefined
  await page.route('**/tools-paged*', (route) => {
    // The search for 早 is parked in `late` and stays unanswered until the test continues it; other
    // searches pass straight through.
    if (new URL(route.request().url()).searchParams.get('keyword') !== '早') return route.continue()
    late = route
  })
  const field = page.getByPlaceholder('搜索工具')
  await field.fill('早')
  // The first search must be on its way before the text changes, or there would be no late answer
  // to test.
  await expect.poll(() => late).toBeDefined()
  await field.fill('晚安')
  await shows(page, '晚安')
  // The encoded form of 早. The `$` keeps out longer keywords that begin with it, such as 早安.
  // Listening starts before the request is released, so the answer cannot be missed.
  const answered = page.waitForResponse(/keyword=%E6%97%A9$/)
  await late?.continue()
  await (await answered).finished()
  // `shows` passes as soon as the list is right, which it already is. The pause gives the late
  // answer the time to do harm first.
  await page.waitForTimeout(100)
  await shows(page, '晚安')

  await field.fill('没有这样的工具')
  await page.getByText('未找到相关工具').waitFor()
  await page.getByLabel('清除').tap()
  // Clearing the field brings back the unfiltered list, which starts with these two.
  await shows(page, '早安', '午安')
})

test('an announcement comes back at every start until it is read', async () => {
  const page = await openHome()
  const dialog = page.getByRole('dialog', { name: '' }).filter({ hasText: '公告' })
  await page.reload()
  await dialog.getByText('年末更新').waitFor()
  // Putting it off does not count as read: after the next reload it is there again.
  await dialog.getByRole('button', { name: '稍后提醒' }).tap()
  await dialog.waitFor({ state: 'detached' })

  await page.reload()
  await dialog.getByText('年末更新').waitFor()
  // Swipes to the second announcement; its dot has to become the current one.
  await drag(page, [300, 400], [80, 400])
  await expect.poll(() => dialog.locator('.dots i').nth(1).getAttribute('class')).toBe('current')
  // Following the announcement is what marks it as read, so it must be missing after the reload
  // below.
  await dialog.getByRole('button', { name: '前往查看' }).tap()
  await page.getByRole('heading', { name: '数据备份' }).waitFor()
  await page.goBack()
  await rows(page).first().waitFor()

  const latest = page.waitForResponse('**/announcement/latest*')
  await page.reload()
  await (await latest).finished()
  // `count()` does not wait. Without the answer and a quiet network before it, zero could merely
  // mean that the dialog has not come yet.
  await page.waitForLoadState('networkidle')
  expect(await dialog.count()).toBe(0)
})

test('a long press on a tool offers its menu, which stays when the finger is lifted', async () => {
  const page = await openHome()
  const menu = page.getByText('添加到分组')
  // Start and end are the same point, so the finger presses without moving. `before` makes sure
  // that the menu appears while it is still down.
  await drag(page, [180, 300], [180, 300], { hold: 700, before: () => menu.waitFor() })
  // Time in which lifting the finger could close the menu. The tap that follows needs it open.
  await page.waitForTimeout(500)
  await page.getByText('添加收藏').tap()
  await page.getByText('已添加到收藏').waitFor()
  await drag(page, [180, 300], [180, 300], { hold: 700, before: () => menu.waitFor() })
  // The entry now offers the opposite, so the menu knows that the tool is a favourite.
  await page.getByText('取消收藏').waitFor()
})
