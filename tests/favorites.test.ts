/*
 * Takes the favourites through adding, dragging, pinning, sharing and removing, and compares the
 * screen with the stored list. Tools are added through the app's own service inside the page, or
 * chosen from the catalogue as a user would. `choose` and `move` build on the same touch gesture:
 * held in place it opens a tile's menu, carried along it moves the tile. Order is what most checks
 * rest on, so tools are numbered and added one after the other.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { drag } from './finger'
import { openApp, openSource } from './harness'

const tile = (page: Page, name: string) => page.locator('.tile', { has: page.getByText(name, { exact: true }) })
/**
 * Gives the tiles in document order, including those on pages that are not in sight.
 */
const names = (page: Page) => page.locator('.tile .name').allTextContents()

/** What the database holds, in its order: the page begins with what it showed last. */
const stored = (page: Page) =>
  page.evaluate(async () => {
    const { favoriteToolService } = await import('@/common/favoriteToolService')
    const found = await favoriteToolService.loadFavoriteTools()
    // A failed load gives false, so it cannot pass for an empty list.
    return found.success && found.data.map(({ name }) => name)
  })

async function addTools(page: Page, count: number) {
  await page.evaluate(async (count) => {
    const { favoriteToolService } = await import('@/common/favoriteToolService')
    for (let n = 1; n <= count; n++)
      await favoriteToolService.addFavoriteTool({ name: `工具${n}`, path: `/tools/${n}` })
  }, count)
}

const letLoadingFail = (page: Page, fails: boolean) =>
  page.evaluate(async (fails) => {
    const { favoriteToolService: service } = await import('@/common/favoriteToolService')
    const kept = globalThis as { loadFavoriteTools?: typeof service.loadFavoriteTools }
    // Keeps the real function at the first call only. Without this, a second call would store the
    // failing one as the real one.
    kept.loadFavoriteTools ??= service.loadFavoriteTools
    service.loadFavoriteTools = fails ? async () => ({ success: false, message: '' }) : kept.loadFavoriteTools
  }, fails)

async function openWith(count: number) {
  const page = await openSource('/#/pages/my/my')
  await page.getByRole('button', { name: '收藏', exact: true }).waitFor()
  // Added before the tab is opened for the first time, so its first load finds them.
  await addTools(page, count)
  await page.getByRole('button', { name: '收藏', exact: true }).tap()
  await tile(page, '工具1').waitFor()
  return page
}

async function centreOf(page: Page, name: string): Promise<[number, number]> {
  const { x, y, width, height } = (await tile(page, name).boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 }
  return [x + width / 2, y + height / 2]
}

async function choose(page: Page, name: string, entry: string) {
  const at = await centreOf(page, name)
  await drag(page, at, at, { hold: 600, before: () => page.getByText(entry, { exact: true }).waitFor() })
  await page.getByText(entry, { exact: true }).tap()
}

async function move(page: Page, name: string, to: [number, number], rest = 300) {
  await drag(page, await centreOf(page, name), to, { hold: 500, rest })
  // The order and the places are read next, so the tile must have come down first.
  await page.locator('.float').waitFor({ state: 'detached' })
}

test('tools chosen from the catalogue become favourites', async () => {
  const { page } = await openApp({ path: '/pages/favorite/favorite' })
  await page.getByRole('button', { name: '添加工具' }).tap()
  const options = page.getByRole('dialog').locator('.option')
  await options.nth(1).tap()
  await options.nth(0).tap()
  const chosen = await options.locator('.name').allInnerTexts()
  await page.getByRole('button', { name: '确定(2)' }).tap()
  await page.getByText('成功添加 2 个工具').waitFor()
  // Tapped second before first, yet they are added in the order of the dialog's list.
  await expect.poll(() => names(page)).toEqual(chosen.slice(0, 2))
})

test('favourites dragged across pages make room for each other and stay there', async () => {
  const page = await openWith(16)
  // A page holds 3 lines of 4 tiles then, the first of which adds more.
  await page.setViewportSize({ width: 375, height: 500 })
  // Cuts off 工具 and leaves the numbers, which read as one line.
  const order = async () => (await names(page)).map((name) => name.slice(2)).join(' ')
  await choose(page, '工具5', '管理收藏')
  await page.getByText('已选择 0/16 个工具').waitFor()
  const [, top] = await centreOf(page, '工具1')

  await move(page, '工具5', await centreOf(page, '工具2'))
  expect(await order()).toBe('1 5 2 3 4 6 7 8 9 10 11 12 13 14 15 16')
  // Held near the right edge of the 375 px, the tile turns to the next page and is dropped in its
  // top line.
  await move(page, '工具5', [370, top], 900)
  // The tile for adding takes the first of 12 places, so page one holds 11 tools, 1 to 12 without
  // 5. Page two begins with 13, 14 and 15, and 工具5 lands in the fourth column.
  expect(await order()).toBe('1 2 3 4 6 7 8 9 10 11 12 13 14 15 5 16')
  expect((await centreOf(page, '工具5'))[0]).toBeCloseTo(319, 0)
  // The same to the left: the first place belongs to the tile for adding, so 工具14 becomes the
  // first tool.
  await move(page, '工具14', [5, top], 900)
  expect(await order()).toBe('14 1 2 3 4 6 7 8 9 10 11 12 13 15 5 16')

  const moved = await names(page)
  // Saving may finish after the tile has landed, and the reload must not come before it.
  await expect.poll(() => stored(page)).toEqual(moved)
  await page.reload()
  await tile(page, '工具5').waitFor()
  expect(await stored(page)).toEqual(moved)
  expect(await names(page)).toEqual(moved)
})

test('a long press pins, shares and removes; a list that cannot be read leaves the old one', async () => {
  const page = await openWith(3)
  await choose(page, '工具3', '置顶')
  await expect.poll(() => names(page)).toEqual(['工具3', '工具1', '工具2'])
  await choose(page, '工具1', '分享工具')
  await page.getByText(/【工具1】\s*快来试试这个工具吧👉 http.*\/#\/tools\/1$/).waitFor()
  await page.getByRole('button', { name: '取消' }).tap()
  await choose(page, '工具1', '删除收藏')
  await page.getByText('确定要取消收藏"工具1"吗？').waitFor()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect.poll(() => names(page)).toEqual(['工具3', '工具2'])

  const toTab = (name: string) => page.getByRole('button', { name, exact: true }).tap()
  await letLoadingFail(page, true)
  // 工具1 was removed above, so this adds it anew at the end, while the page cannot read the list.
  await addTools(page, 1)
  await toTab('我的')
  await toTab('收藏')
  // Time for the failing load to finish; the check would otherwise pass before anything could go
  // wrong.
  await page.waitForTimeout(300)
  expect(await names(page)).toEqual(['工具3', '工具2'])
  await letLoadingFail(page, false)
  await toTab('我的')
  await toTab('收藏')
  await expect.poll(() => names(page)).toEqual(['工具3', '工具2', '工具1'])

  await choose(page, '工具2', '管理收藏')
  // Tried on something that still moves, a tap scrolls, and so turns the page.
  await page.waitForFunction(() => !document.getAnimations().length)
  await page.getByRole('checkbox', { name: '工具2' }).tap()
  // One of three was chosen; turned round, 工具3 and 工具1 are, and deleting them leaves 工具2.
  await page.getByRole('button', { name: '反选' }).tap()
  await page.getByText('已选择 2/3 个工具').waitFor()
  await page.getByRole('button', { name: '删除(2)' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect.poll(() => names(page)).toEqual(['工具2'])
  await page.getByText('已选择').waitFor({ state: 'detached' })
})

test('with nothing on screen a failure can be retried', async () => {
  const page = await openSource('/#/pages/my/my')
  // Set before the first visit, so there is no earlier list to fall back on.
  await letLoadingFail(page, true)
  await page.getByRole('button', { name: '收藏', exact: true }).tap()
  await page.getByText('收藏加载失败').waitFor()
  await letLoadingFail(page, false)
  await page.getByRole('button', { name: '重新加载' }).tap()
  // The database has no tools: after the retry the page must say so and no longer speak of a
  // failure.
  await page.getByText('暂无收藏').waitFor()
})
