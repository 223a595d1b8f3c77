/*
 * Tests the book's service together with the figures drawn from it, on the database module itself
 * rather than a mock. Before each test the bills are cleared and the book is opened again, so a
 * test starts with the seven example bills and the categories in types. The helpers add and
 * getBills rely on those categories to link bills by name.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Records } from '@/database/records'
import { categoryStats, groupBillsByDay, monthStats, searchBills, summarise, withCategories } from './figures'
import * as moneylog from './moneylogService'
import { money } from './texts'

for (const level of ['error', 'warn', 'info'] as const) vi.spyOn(console, level).mockImplementation(() => {})

let types: moneylog.MoneyType[]

beforeEach(async () => {
  // Only Date is faked, so real timers go on running. Half past midnight on the first shows that
  // the month is the local one: in zones east of Greenwich, UTC is still in February.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-01T00:30') })
  await moneylog.clearAllRecords()
  types = (await moneylog.openBook()).data ?? []
})

const add = (name: string, amount: number, fields: Partial<moneylog.BillFields> = {}) => {
  const type = types.find((type) => type.name === name)
  // An unknown name gives an expense with an empty type_id instead of an error.
  const { _cid: type_id = '', bill_type = '支出' } = type ?? {}
  return moneylog.addRecord({ type_id, bill_type, amount, title: '', payment: '', date: '2026-02-05', ...fields })
}

const getBills = async (period?: string) => withCategories((await moneylog.getBills(period)).data ?? [], types)

test('a new book has its categories, and an example month with the right figures', async () => {
  expect(types).toHaveLength(37)
  const bills = await getBills('2026-03')
  const { income, expense } = summarise(bills)
  // 8500 + 100 + 1200 is the income, 18 + 45 + 6 + 168 the expenses.
  expect([income, expense, income - expense].map(money)).toEqual(['9800.00', '237.00', '9563.00'])
  expect(groupBillsByDay(bills).map(({ dateKey }) => Number(dateKey.slice(8)))).toEqual([12, 8, 6, 5, 3, 2, 1])
  const shares = (type: moneylog.BillType) =>
    categoryStats(bills, type).map(({ category, percent }) => `${category.name} ${percent}`)
  expect(shares('支出')).toEqual(['购物 71', '外卖 19', '餐饮 8', '交通 3'])
  expect(shares('收入')).toEqual(['工资 87', '奖金 12', '收红包 1'])
  expect(monthStats(bills)[2]).toEqual({ income: 9800, expense: 237 })
})

test('a book that cannot be read is not taken for a new one', async () => {
  // Seeding depends on reading first. Were the failed read taken for an empty table, the book
  // would be filled a second time and hold more than 37 categories and seven bills.
  const reading = vi.spyOn(Records.prototype, 'select').mockRejectedValue(new Error('locked'))
  expect((await moneylog.openBook()).ok).toBe(false)
  reading.mockRestore()
  expect((await moneylog.openBook()).data).toHaveLength(37)
  expect(await getBills('2026')).toHaveLength(7)
})

test('a search finds bills of all months by category, note, amount and payment', async () => {
  // The example bills have to go, as one of them has the amount 18 and several the payment 微信.
  await moneylog.clearAllRecords()
  await add('餐饮', 18.5, { date: '2025-12-31' })
  await add('购物', 180, { title: 'New Book' })
  await add('交通', 6, { payment: '微信' })
  const bills = await getBills()
  const search = (keyword: string) => searchBills(bills, keyword).map(({ amount }) => amount)
  expect(search('18')).toEqual([18.5, 180])
  // Amounts are compared as they are stored, not in the two-decimal form that money gives them.
  expect(search('18.00')).toEqual([])
  expect(search('book')).toEqual([180])
  expect(search('餐')).toEqual([18.5])
  expect(search('微信')).toEqual([6])
})
