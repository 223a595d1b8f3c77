/*
 * Tests the grid of site bookmarks: importing, sorting, adding, searching, editing and deleting,
 * with the order checked again after a reload. tiles and chipNames read what is on show, so order
 * and names are judged from the page and not from the store. The first test goes through the built
 * app, while the other two open the grid's gallery page.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { carry, chooseFromMenu } from './finger'
import { button, openApp, openSource, refuseWrites } from './harness'

/**
 * One line for each form the import meets: blank, a comment that starts with #, name before
 * address, address before name, an address alone, which then names its tile, and a line without an
 * address. Four of the seven make a site.
 */
const LINES = [
  '',
  '# 常用 https://skipped.example.com',
  '甲,https://a.example.com',
  'https://b.example.com 乙',
  'c.example.com',
  '丁 d.example.com',
  '没有网址',
].join('\n')

const tiles = (page: Page) => page.locator('.site .name').allTextContents()
const chips = (page: Page) => page.locator('.site-grid .vx-pills [role=tab]')
/**
 * Cuts the first character and the space after it, so that the type's name is left; the u flag
 * makes an emoji of two code units count as one.
 */
const chipNames = async (page: Page) => (await chips(page).allInnerTexts()).map((text) => text.replace(/^\S\s*/u, ''))

async function paste(page: Page, text: string) {
  await button(page, '批量导入').tap()
  // A popup that is on its way out is still in the document. Without the :not the second import
  // could meet two text fields.
  await page.locator('.vx-popup:not(.vx-popup-leave-active) textarea').fill(text)
  await button(page, '导入').tap()
}

test('pasted lines become tiles once, are carried into order and are there after a reload', async () => {
  const { page } = await openApp({ path: '/pages/tab-manager/tab-manager' })
  await page.route('**/announcement/latest*', (route) => route.abort())
  await button(page, '添加标签').tap()
  await page.getByRole('button', { name: '网站书签' }).tap()
  await button(page.locator('.panel'), '返回').tap()
  await page.locator('.panel').waitFor({ state: 'hidden' })
  await button(page, '返回').tap()
  await page.getByRole('tab', { name: '网站书签' }).tap()
  await page.getByText('还没有收藏网址，点「添加」开始').waitFor()

  await button(page, '管理').tap()
  await paste(page, LINES)
  await page.getByText('已导入 4 个').waitFor()
  expect(await tiles(page)).toEqual(['甲', '乙', 'c.example.com', '丁'])
  await paste(page, LINES)
  await page.getByText('已导入 0 个').waitFor()

  const types = ['全部', '搜索', '资讯', '影音', '社交', '工具', '学习', '购物', '其他']
  await carry(page.locator('.handle').nth(1), [0, 3], () => expect.poll(() => chipNames(page)).toEqual(types))
  await page.getByRole('tab', { name: '网站', exact: true }).tap()
  // The first of four rows goes three places down: 甲 lands at the end and the others move up.
  await carry(page.locator('.handle').first(), [0, 3])
  const sites = ['乙', 'c.example.com', '丁', '甲']
  expect(await tiles(page)).toEqual(sites)
  await button(page, '关闭').tap()
  await page.getByRole('dialog').waitFor({ state: 'detached' })

  await page.reload()
  await page.locator('.site').first().waitFor()
  expect(await tiles(page)).toEqual(sites)
  expect(await chipNames(page)).toEqual(types)
})

test('a site is added, found and edited; when its type goes, it stays', async () => {
  const page = await openSource('/gallery/#/vx-site-grid')
  await button(page, '新增类型').tap()
  await page.getByLabel('类型名称').fill('工具')
  await button(page, '保存').tap()
  await page.getByText('类型已存在').waitFor()
  await page.getByLabel('类型名称').fill('all')
  await button(page, '保存').tap()
  await page.getByRole('tab', { name: 'all', selected: true }).waitFor()

  await button(page, '添加').tap()
  await page.getByPlaceholder('如：百度').fill('<b>甲</b>')
  await page.getByPlaceholder('https://example.com').fill('没有点')
  await button(page, '保存').tap()
  await page.getByText('网址格式不正确').waitFor()
  await page.getByPlaceholder('https://example.com').fill('A.example.com')
  await button(page, '#FDF3DA').tap()
  await button(page, '保存').tap()
  await expect.poll(() => tiles(page)).toEqual(['<b>甲</b>'])
  const background = await page.locator('.site .tile').evaluate((tile) => getComputedStyle(tile).backgroundColor)
  expect(background).toBe('rgb(253, 243, 218)')

  await page.getByPlaceholder('搜索收藏的网址').fill('b.example')
  await page.getByText('没有找到「b.example」').waitFor()
  await page.getByPlaceholder('搜索收藏的网址').fill('a.example')
  await chooseFromMenu(page.locator('.site'), '编辑网址')
  expect(await page.getByPlaceholder('https://example.com').inputValue()).toBe('https://A.example.com')
  await page.getByPlaceholder('如：百度').fill('乙')
  await button(page, '保存').tap()
  await page.getByText('已保存').waitFor()

  // The last chip is the type made above, and the site was added while it was selected. Deleting
  // the type moves the site and selects 全部, where the tile is still found.
  await chooseFromMenu(chips(page).last(), '删除类型')
  await page.getByText('该类型下有 1 个网址，删除后会归入「其他」').waitFor()
  await button(page, '确定').tap()
  await page.getByRole('tab', { name: '全部', selected: true }).waitFor()
  expect(await tiles(page)).toEqual(['乙'])
  await chooseFromMenu(page.locator('.site'), '删除网址')
  await button(page, '确定').tap()
  await expect.poll(() => tiles(page)).toEqual([])
})

test('an import that cannot be written keeps its text for another try', async () => {
  const page = await openSource('/gallery/#/vx-site-grid')
  await button(page, '管理').tap()
  await refuseWrites(page, 'INSERT ON site_bookmark')
  await paste(page, LINES)
  await page.getByText('保存失败，请重试').waitFor()
  // Lifts the refusal. The second try pastes nothing, so the text must have stayed, and a count of
  // 4 shows that the failed try left no site behind.
  await refuseWrites(page)
  await button(page, '导入').tap()
  await page.getByText('已导入 4 个').waitFor()
})
