/*
 * Follows the catalogue from the category page to the tools, their history, the search and the
 * groups. Tests act on the page in front through `front`, because covered pages remain in the
 * document and would match as well. Where time or the server matters, they take it over: routes
 * abort, alter or hold back replies, and the clock is set a day ahead. What is used or stored
 * early in a test is what its later steps look for, so the order of steps counts.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { drag } from './finger'
import { openApp } from './harness'

const CATEGORIES = '/pages/category/category'

/** The page in front; covered ones stay in the document. */
const front = (page: Page) => page.locator('.page:not(.off)')

/**
 * Kept to the category groups, since a tool used before has a second button among the recent ones.
 */
const tag = (page: Page, name: string) => front(page).locator('.category-group').getByRole('button', { name })

async function openAndLeave(page: Page, name: string) {
  await tag(page, name).tap()
  await front(page).getByRole('heading', { name }).waitFor()
  await page.goBack()
}

const recent = (page: Page) => front(page).locator('.recent-tools .tool-tags')

test('what was used stands on top and under its day, also after a reload and without a server', async () => {
  const { page } = await openApp({ path: CATEGORIES })
  await openAndLeave(page, '番茄钟')
  await openAndLeave(page, '抛硬币')
  // Three visits to two tools: the repeated one moves to the top instead of being listed twice.
  await openAndLeave(page, '番茄钟')
  await expect.poll(() => recent(page).getByRole('button').allInnerTexts()).toHaveLength(2)

  // With the API cut off, what the reload shows has to come from what the browser kept.
  await page.route('**/api/**', (route) => route.abort())
  await page.reload()
  await tag(page, '记账本').waitFor()
  // Drops every character that is not part of the two names, such as line breaks, and leaves their
  // order to compare.
  expect((await recent(page).innerText()).replace(/[^番茄钟抛硬币]/g, '')).toBe('番茄钟抛硬币')

  const rows = front(page).locator('.tool-row b')
  await front(page).getByRole('button', { name: '使用历史' }).tap()
  await front(page).getByRole('heading', { name: '今天' }).waitFor()
  expect(await rows.allInnerTexts()).toEqual(['番茄钟', '抛硬币'])

  await front(page).getByPlaceholder('搜索使用过的工具').fill('硬币')
  await expect.poll(() => rows.allInnerTexts()).toEqual(['抛硬币'])
  await front(page).getByRole('button', { name: '删除', exact: true }).tap()
  await front(page).getByText('未找到相关记录').waitFor()

  // A day later the same visit has to stand under yesterday; the other tool was deleted above.
  await page.clock.setFixedTime(Date.now() + 24 * 60 * 60 * 1000)
  await page.reload()
  await front(page).getByRole('heading', { name: '昨天' }).waitFor()
  expect(await rows.allInnerTexts()).toEqual(['番茄钟'])
})

test('a tool that this version lacks leads to the official site, not to an empty page', async () => {
  const { page } = await openApp({ path: '/pages/my/my' })
  await page.route('**/category/list', async (route) => {
    const reply = await (await route.fetch()).json()
    // The rest of the reply stays real. The tap below relies on 记账本 being this first tool.
    reply.data[0].tools[0].page_path = '/tools/New/New'
    await route.fulfill({ json: reply })
  })
  await page.getByRole('button', { name: '分类' }).tap()
  await tag(page, '记账本').tap()
  await page.getByText('您打开的工具在当前版本中暂不可用').waitFor()
  await page.getByText('取消', { exact: true }).tap()
  await tag(page, '记账本').waitFor()
  expect(page.url()).toContain(CATEGORIES)
})

test('a late reply never replaces a newer one', async () => {
  const { page } = await openApp({ path: '/pages/tool-list/tool-list' })
  let answerFirst = () => {}
  // Holds the first reply until `answerFirst` is called, so the order of the two answers is
  // certain.
  const held = new Promise<void>((release) => {
    answerFirst = release
  })
  const isFirst = (url: URL) => url.searchParams.get('keyword') === '计'
  await page.route(isFirst, async (route) => {
    await held
    await route.continue()
  })
  const rows = front(page).locator('.tool-row b')
  const field = front(page).getByPlaceholder('搜索工具')
  await rows.first().waitFor()
  const asked = page.waitForRequest((request) => isFirst(new URL(request.url())))
  await field.fill('计')
  // The first search must be on its way before the field changes, otherwise there might be no late
  // reply to test.
  await asked
  await field.fill('番茄')
  await expect.poll(() => rows.allInnerTexts()).toEqual(['番茄钟'])
  const answered = page.waitForResponse((response) => isFirst(new URL(response.url())))
  answerFirst()
  await (await answered).finished()
  // The list is right already, so polling would pass at once. This pause gives the late reply time
  // to do its damage.
  await page.waitForTimeout(300)
  expect(await rows.allInnerTexts()).toEqual(['番茄钟'])
})

test('a long press puts a tool into a group that is made on the way, once', async () => {
  const { page } = await openApp({ path: CATEGORIES })
  async function chooseGroup() {
    const box = await tag(page, '记账本').boundingBox()
    if (!box) throw new Error('not in sight')
    // Start and end are the same point, which with the hold of 800 ms makes a long press.
    const middle: [number, number] = [box.x + box.width / 2, box.y + box.height / 2]
    await drag(page, middle, middle, { hold: 800 })
    await page.getByText('添加到分组', { exact: true }).tap()
    await front(page).getByText('将 1 个工具添加到分组').waitFor()
  }
  await chooseGroup()
  await front(page).getByRole('button', { name: '新建分组' }).tap()
  // The blanks around the name have to be gone when the group is shown as chosen.
  await page.getByPlaceholder('输入分组名称').fill(' 每天用 ')
  await page.getByText('创建', { exact: true }).tap()
  await front(page).getByText('已选择：每天用').waitFor()
  await front(page).getByRole('button', { name: '确定' }).tap()
  await tag(page, '记账本').waitFor()

  // The group now counts one tool; adding the same one again is answered with a notice.
  await chooseGroup()
  await front(page).getByRole('radio', { name: '每天用 1 个工具' }).tap()
  await front(page).getByRole('button', { name: '确定' }).tap()
  await page.getByText('记账本: 该工具已在分组中').waitFor()
})
