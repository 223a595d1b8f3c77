/*
 * Changes the tabs of the home page through their manager and checks that list, the home page and
 * what a reload brings back. Tabs are added from a panel of options or from an address, carried by
 * their handles and removed after a question. A fresh phone starts with 最新工具, 趣图 and 文案, and the
 * expected orders follow from that. Two tests make up or fail the server's options to reach the
 * rules for fixed tabs and the retry.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { carry } from './finger'
import { button, openApp } from './harness'

const MANAGER = '/pages/tab-manager/tab-manager'

/**
 * The order in the manager; `onHome` reads the same tabs from the bar of the home page.
 */
const listed = (page: Page) => page.locator('.vx-sort-list li b').allTextContents()
const onHome = (page: Page) => page.locator('.tab-bar [role=tab]').allInnerTexts()
/**
 * Looks for a button by the exact text inside it, since the button may hold more than the name.
 */
const option = (page: Page, name: string) =>
  page.locator('.panel button', { has: page.getByText(name, { exact: true }) })

async function openManager() {
  const { page, address } = await openApp()
  // An announcement that arrives after the letter has gone would show at once.
  await page.waitForLoadState('networkidle')
  // Stays in force over reloads, so no announcement can cover what a test wants to tap.
  await page.route('**/announcement/latest*', (route) => route.abort())
  await button(page, '管理标签').tap()
  return { page, address }
}

test('tabs are added, carried as far as the finger goes and removed; the home page follows', async () => {
  const { page } = await openManager()
  await button(page, '添加标签').tap()
  for (const name of ['热门榜', '日常记录']) await option(page, name).tap()
  await button(page, '下一页').tap()
  await page.getByText('2 / 2').waitFor()
  // The search covers both pages of options and leaves one.
  await page.getByPlaceholder('搜索标签名称').fill('节拍')
  await page.getByText('1 / 1').waitFor()
  await option(page, '节拍器').tap()
  await page.getByText('已添加「节拍器」').waitFor()
  await button(page, '返回').tap()

  await button(page, '编辑排序').tap()
  // Carried down by three of its own heights, the first tab goes from place 1 to place 4, behind
  // 热门榜.
  await carry(page.locator('.handle').first(), [0, 3])
  expect(await listed(page)).toEqual(['趣图', '文案', '热门榜', '最新工具', '日常记录', '节拍器'])
  // 热门榜 stands third, with two places above it. Carrying it up by four must stop at the top
  // instead of failing or running out of the list.
  await carry(page.locator('.handle').nth(2), [0, -4])
  await button(page, '移除文案').tap()
  // The first button asks, this one confirms. The exact name keeps it apart from the buttons that
  // also name a tab.
  await button(page, '移除').tap()
  const chosen = ['热门榜', '趣图', '最新工具', '日常记录', '节拍器']
  await expect.poll(() => listed(page)).toEqual(chosen)

  await page.getByText('已移除「文案」').waitFor()
  // The new order must come from storage, in the manager as well as on the home page.
  await page.reload()
  await expect.poll(() => listed(page)).toEqual(chosen)
  await button(page, '返回').tap()
  await expect.poll(() => onHome(page)).toEqual(chosen)
})

test('an address becomes a tab that keeps what was typed into it, also when it moves', async () => {
  const { page, address } = await openManager()
  await button(page, '添加标签').tap()
  // Pressed with empty fields at first, to see that a name is asked for.
  await button(page, '添加为标签').tap()
  await page.getByText('请输入名称').waitFor()
  // The spaces around the name must go: the message and the tab show it without them.
  await page.getByLabel('名称', { exact: true }).fill(' 数字数 ')
  // Turns the scheme into 'Http', so an address typed with a capital letter must be accepted too.
  await page.getByLabel('网址', { exact: true }).fill(`${address.replace('http', 'Http')}/web/word-count/`)
  await button(page, '添加为标签').tap()
  await page.getByText('已添加「数字数」').waitFor()
  await page.goBack()

  const tab = (name: string) => page.getByRole('tab', { name })
  const text = page.frameLocator('iframe').locator('textarea')
  // The frame's left edge at 0 means that its page has been turned to fully. No frame gives
  // undefined, so the poll goes on.
  const inSight = () => expect.poll(async () => (await page.locator('iframe').boundingBox())?.x).toBe(0)
  await tab('数字数').tap()
  await inSight()
  await text.fill('写到一半')
  await tab('趣图').tap()
  await tab('数字数').tap()
  await button(page, '管理标签').tap()
  await button(page, '编辑排序').tap()
  // From the fourth place up by two, which makes it the second tab.
  await carry(page.locator('.handle').nth(3), [0, -2])
  await page.goBack()
  await expect.poll(() => onHome(page)).toEqual(['最新工具', '数字数', '趣图', '文案'])
  await inSight()
  // A browser loads a frame anew when its element is taken out and put in elsewhere, and the text
  // would be lost. It must therefore survive both the change of tabs and the new order.
  expect(await text.inputValue()).toBe('写到一半')

  await page.reload()
  await text.waitFor()
  await inSight()
})

test('a mandatory tab can be added but not removed, and the last tab stays', async () => {
  const { page } = await openApp({ path: MANAGER })
  const fixed = { key: 'notice', label: '通告', type: 'ranking', ranking_type: 'hot', mandatory: true }
  // Replaces the server's options with a single mandatory one, before the panel is opened.
  await page.route('**/tab-options', (route) => route.fulfill({ json: { code: 200, data: { builtin: [fixed] } } }))
  for (const name of ['趣图', '文案']) {
    await button(page, `移除${name}`).tap()
    await button(page, '移除').tap()
    await page.getByText(`已移除「${name}」`).waitFor()
  }
  // Two of the three tabs are gone. For the last one a message comes in place of the question.
  await button(page, '移除最新工具').tap()
  await page.getByText('至少保留一个标签').waitFor()

  await button(page, '添加标签').tap()
  await option(page, '通告').tap()
  await page.getByText('已添加「通告」').waitFor()
  // A second tap on an option that was added; being mandatory, it stays in the list.
  await option(page, '通告').tap()
  await page.getByText('该标签为固定标签').waitFor()
  expect(await listed(page)).toEqual(['最新工具', '通告'])
})

test('options that cannot be had leave the latest tools, and can be asked for again', async () => {
  const { page } = await openApp({ path: MANAGER })
  await page.route(/tab-options|webview-tools/, (route) => route.fulfill({ status: 500 }))
  await button(page, '添加标签').tap()
  await page.getByText('点击重试').waitFor()
  // The texts below are read once, so both failed requests have to be over by then.
  await page.waitForLoadState('networkidle')
  expect(await page.locator('.panel b').allTextContents()).toEqual(['最新工具'])
  // Lets the requests through again, so that the retry gets the real options in their two pages.
  await page.unrouteAll()
  await page.getByText('点击重试').tap()
  await option(page, '热门榜').waitFor()
  await page.getByText('1 / 2').waitFor()
})
