/*
 * Drives the tool groups in a real page, from an empty list to a deleted group. The first test
 * follows one group across the favourites tab and its own page, the second adds shared bookmarks,
 * and the third adds the user's own after a refused save. All go through nameGroup and addFrom,
 * which expect edit mode to be on already.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { carry } from './finger'
import { button, openApp, openSource, refuseWrites } from './harness'

const names = (page: Page) => page.locator('.group-card .item .name').allTextContents()
/**
 * A closing popup stays in the page while it fades, so its options are left out; otherwise nth()
 * could hit the old list.
 */
const options = (page: Page) => page.locator('.vx-popup:not(.vx-popup-leave-active) .option')

async function nameGroup(page: Page, name: string) {
  await page.getByRole('dialog').getByRole('textbox').fill(name)
  await button(page, '确定').tap()
}

async function addFrom(page: Page, source: string) {
  await page.locator('.group-card .add').tap()
  await button(page, source).tap()
}

test('a group is made, filled and carried into order on the favourites tab, and ends on its own page', async () => {
  const { page, address } = await openApp({ path: '/pages/favorite/favorite' })
  await page.getByRole('tab', { name: '工具分组' }).tap()
  await page.getByText('点击右下角编辑按钮创建分组').waitFor()
  // The text can be found while the panel is still sliding in, so wait until it rests at the left
  // edge before tapping.
  await expect.poll(async () => (await page.locator('.tool-groups').boundingBox())?.x).toBe(0)
  await button(page, '编辑').tap()
  await button(page, '新建分组').tap()
  await nameGroup(page, ' 常用 ')
  await addFrom(page, '工具')
  for (let place = 0; place < 6; place++) await options(page).nth(place).tap()
  await button(page, '确定(6)').tap()
  await page.getByText('成功添加 6 个').waitFor()
  await page.getByRole('heading', { name: '常用 6个' }).waitFor()

  // With four tools to a row, [1, 1] moves a from place 0 to 5, giving b c d e f a. Then [-2, 0]
  // takes e from place 3 to 1, giving b e c d f a, and removing c leaves b e d f a.
  const [a, b, c, d, e, f] = await names(page)
  await carry(page.locator('.item').nth(0), [1, 1])
  await carry(page.locator('.item').nth(3), [-2, 0])
  await button(page, `移除${c}`).tap()
  await page.getByText(`确定要从"常用"中移除"${c}"吗？`).waitFor()
  await button(page, '确定').tap()
  await expect.poll(() => names(page)).toEqual([b, e, d, f, a])

  await page.getByRole('tab', { name: '收藏' }).tap()
  await page.getByText('拖动工具可排序').waitFor({ state: 'detached' })

  // Going straight to another hash would keep the running app; the blank page forces a fresh load,
  // so the order below must come from what was stored.
  await page.goto('about:blank')
  await page.goto(`${address}/#/pages/tool-groups/tool-groups`)
  await button(page, '编辑').tap()
  await button(page, '重命名分组').tap()
  expect(await names(page)).toEqual([b, e, d, f, a])
  await nameGroup(page, '不用了')
  await button(page, '删除分组').tap()
  await page.getByText('确定要删除分组"不用了"吗？分组内的工具也将被移除。').waitFor()
  await button(page, '确定').tap()
  await button(page, '完成').tap()
  await page.getByText('点击右上角编辑按钮创建分组').waitFor()
})

test('a shared bookmark that the group holds stops no other, and a search loses no choice', async () => {
  const { page } = await openApp({ path: '/pages/tool-groups/tool-groups' })
  await button(page, '编辑').tap()
  await button(page, '新建分组').tap()
  await nameGroup(page, '网站')
  async function choose(...places: number[]) {
    await addFrom(page, '网站导航')
    await page.getByText('暂无本地书签').waitFor()
    await page.getByRole('tab', { name: '网络书签' }).tap()
    for (const place of places) await options(page).nth(place).tap()
  }
  await choose(0)
  // Read before confirming, while the list is still open, for the final comparison.
  const titles = await options(page).locator('b').allTextContents()
  await button(page, '确定').tap()
  await page.getByText('成功添加 1 个书签').waitFor()

  await choose(0)
  await button(page, '确定').tap()
  await page.getByText('该工具已在分组中').waitFor()
  // The popup stays open after the refusal. Tapping 2 before 1 shows that the group keeps the
  // order of choice, and the bookmark already held is not counted.
  for (const place of [2, 1]) await options(page).nth(place).tap()
  await page.getByPlaceholder('搜索书签...').fill('没有这样的书签')
  await page.keyboard.press('Enter')
  await page.getByText('未找到相关书签').waitFor()
  await button(page, '确定').tap()
  await page.getByText('成功添加 2 个书签').waitFor()
  await expect.poll(() => names(page)).toEqual([titles[0], titles[2], titles[1]])
})

test("a name that cannot be saved stays in its dialog; the user's own bookmarks are offered once", async () => {
  const page = await openSource('/#/pages/tool-groups/tool-groups')
  await button(page, '编辑').tap()
  await page.evaluate(async () => {
    const { localDb } = await import('@/database')
    await localDb.batchInsert([
      { table: 'website_category', data: { _cid: 'old', nav_cid: 'a', name: '旧的', update_time: 1 } },
      { table: 'website_category', data: { nav_cid: 'b', name: '新的', update_time: 2 } },
      { table: 'website', data: { category_cid: 'old', name: '甲', url: 'https://example.com' } },
    ])
  })
  await refuseWrites(page, 'INSERT ON user_tool_group')
  await button(page, '新建分组').tap()
  await page.getByRole('textbox').fill('  ')
  expect(await button(page, '确定').isDisabled()).toBe(true)
  await nameGroup(page, '网站')
  await page.getByRole('dialog').getByText('创建失败').waitFor()
  // Without a statement the refusal ends, so the dialog, which still holds the name, can save on
  // the second tap.
  await refuseWrites(page)
  await button(page, '确定').tap()

  const offered = () => options(page).locator('.text').allTextContents()
  await addFrom(page, '网站导航')
  // The later update_time comes first. The site counts towards 旧的 because its category_cid matches
  // that category's _cid.
  await expect.poll(offered).toEqual(['新的0 个网站', '旧的1 个网站'])
  await options(page).last().tap()
  await button(page, '确定').tap()
  await expect.poll(() => names(page)).toEqual(['旧的'])
  await addFrom(page, '网站导航')
  await expect.poll(offered).toEqual(['新的0 个网站'])
})
