/*
 * Plays through the book as a user does: adding, changing, selecting, sharing, deleting and
 * searching bills. Each test opens a book that holds the example bills, so the first figures are
 * 237.00 spent, 9800.00 earned and 9563.00 left, and later ones follow from these by plain sums.
 * The figures are polled because the header changes only after a write has gone through.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openSource } from './harness'

const hasBills = (page: Page) => page.locator('.bill').first().waitFor()

async function openBook() {
  const page = await openSource('/#/tools/Moneylog/Moneylog')
  await hasBills(page)
  return page
}

/** Expenses, income and balance of the month in sight. */
const figures = (page: Page) => expect.poll(() => page.locator('.month-header dd').allTextContents())

/**
 * Taps one after another; exact names keep a key such as "1" from matching other buttons that
 * contain it.
 */
const press = async (page: Page, ...keys: string[]) => {
  for (const name of keys) await page.getByRole('button', { name, exact: true }).tap()
}

/**
 * The statement is handed over as an argument, as the function runs in the browser and cannot see
 * variables from here.
 */
const execute = (page: Page, sql: string) =>
  page.evaluate(async (sql) => (await import('@/database')).localDb.execute(sql), sql)

test('a bill is kept across a reload; one that cannot be written stays in the form, and is saved once', async () => {
  const page = await openBook()
  await figures(page).toEqual(['237.00', '9800.00', '9563.00'])
  // 12 + 8 makes 20, and the "+" and "." left open at the end add nothing: 237 becomes 257.
  await press(page, '添加', '🥡 外卖', '1', '2', '+', '8', '+', '.', '完成')
  await figures(page).toEqual(['257.00', '9800.00', '9543.00'])
  await page.reload()
  await hasBills(page)
  await figures(page).toEqual(['257.00', '9800.00', '9543.00'])

  // Makes the database refuse new bills until the trigger is dropped.
  await execute(page, "CREATE TRIGGER broken BEFORE INSERT ON money_records BEGIN SELECT RAISE(ABORT, 'full'); END")
  await press(page, '添加')
  await page.getByRole('tab', { name: '收入' }).tap()
  await press(page, '🧾 工资', '5', '.', '5', '完成')
  await page.getByText('保存失败，请重试').waitFor()
  await execute(page, 'DROP TRIGGER broken')
  // Two clicks in one go, before the page can redraw. The form still holds the 5.50 that failed;
  // saved twice, the income would be 9811.00 instead of 9805.50.
  await page.getByRole('button', { name: '完成' }).evaluate((done: HTMLElement) => {
    done.click()
    done.click()
  })
  await figures(page).toEqual(['257.00', '9805.50', '9548.50'])
})

test('chosen bills are shared as text and deleted together; a search finds bills of every month', async () => {
  const page = await openBook()
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  // A long press begins the selection; after that a simple tap adds a bill.
  await page.getByText('早餐').click({ delay: 700 })
  await page.getByText('项目奖金').tap()
  await press(page, '分享')
  await page.getByText('已复制分享内容').waitFor()
  // The Swedish format writes dates as "2026-03-05", in local time.
  const month = await page.evaluate(() => new Date().toLocaleDateString('sv').slice(0, 7))
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(
    `记账本账单分享\n${month}-12 奖金 项目奖金 +1200.00 · 银行卡\n${month}-02 餐饮 早餐 -18.00 · 微信`,
  )
  await press(page, '删除')
  await page.getByRole('dialog').getByText('删除', { exact: true }).tap()
  await page.getByText('已删除').waitFor()
  await figures(page).toEqual(['219.00', '8600.00', '8381.00'])

  await page.getByLabel('上个月').tap()
  await page.getByText('本月暂无账单').waitFor()
  await page.getByPlaceholder('搜索账单...').fill('微信')
  // The search runs from an empty month and still finds the bills, latest day first; breakfast,
  // also paid by 微信, has been deleted.
  await expect.poll(() => page.locator('.bill b').allTextContents()).toEqual(['购物', '收红包', '交通'])
  await page.getByLabel('清除').tap()
  await page.getByLabel('下个月').tap()
  await figures(page).toEqual(['219.00', '8600.00', '8381.00'])
})

test('a bill changes, the statistics follow, and an emptied book stays empty until it is opened again', async () => {
  const page = await openBook()
  await page.getByText('超市采购').tap()
  // The form starts with the bill's amount, so this is 168 + 32 = 200, and the month's expenses
  // rise by 32 to 269.
  await press(page, '+', '3', '2', '保存')
  await figures(page).toEqual(['269.00', '9800.00', '9531.00'])
  const [stats, more] = await page.locator('.nav-bar .right button').all()
  await stats.tap()
  await page.getByText('¥200.00').waitFor()
  await page.getByRole('tab', { name: '年统计' }).tap()
  await page.getByRole('cell', { name: '-269.00' }).waitFor()
  await press(page, '关闭')

  await more.tap()
  await press(page, '清空所有账单', '确定')
  await page.getByText('本月暂无账单').waitFor()
  // An emptied book gets the example bills again when it is opened, not before.
  await page.reload()
  await hasBills(page)
  await figures(page).toEqual(['237.00', '9800.00', '9563.00'])
})
