/*
 * Turns stored bills into what the book shows: bills with their category, search results, day
 * groups, category shares and monthly sums. withCategories comes first, because searching,
 * grouping by day and category shares read the category or pass it on, while summarise and
 * monthStats work on bare bills. Nothing here touches the database or changes the bills it is
 * given.
 */
import type { Bill, BillType, Category, MoneyType } from './moneylogService'

/** A bill as it is shown. */
export interface BillItem extends Bill {
  category: Category
}

export interface BillSummary {
  income: number
  expense: number
}

export interface BillDayGroup extends BillSummary {
  /** "YYYY-MM-DD" */
  dateKey: string
  items: BillItem[]
}

export interface BillCategoryStat {
  category: Category
  amount: number
  /** Its share of all categories of its kind. */
  percent: number
}

export const UNKNOWN: Category = { name: '未知', icon: '💰', color: '#999999' }

export function withCategories(bills: Bill[], types: MoneyType[]): BillItem[] {
  const categories = new Map(types.map((type) => [type._cid, type]))
  // A bill whose type_id matches no category gets UNKNOWN instead of being dropped, so it still
  // counts in the sums.
  return bills.map((bill) => ({ ...bill, category: categories.get(bill.type_id) ?? UNKNOWN }))
}

/** By category, note, amount or payment. */
export function searchBills(bills: BillItem[], keyword: string): BillItem[] {
  const words = keyword.toLowerCase()
  // The amount is searched as a plain number, so "18" finds 18.5 and 180 while "18.00" finds
  // neither. The line break between the fields keeps a word from matching across two of them. An
  // empty keyword matches every bill.
  return bills.filter(({ category, title, amount, payment }) =>
    [category.name, title, amount, payment].join('\n').toLowerCase().includes(words),
  )
}

/**
 * Keys come out in the order they first occur, and no group is empty, which lets categoryStats
 * take a first bill from each.
 */
function groupBy(bills: BillItem[], keyOf: (bill: BillItem) => string): [key: string, bills: BillItem[]][] {
  const groups = new Map<string, BillItem[]>()
  for (const bill of bills) {
    const key = keyOf(bill)
    const group = groups.get(key)
    if (group) group.push(bill)
    else groups.set(key, [bill])
  }
  return [...groups]
}

const sum = (bills: Bill[]) => bills.reduce((total, { amount }) => total + amount, 0)

const ofType = <T extends Bill>(bills: T[], billType: BillType) =>
  bills.filter(({ bill_type }) => bill_type === billType)

export const summarise = (bills: Bill[]): BillSummary => ({
  income: sum(ofType(bills, '收入')),
  expense: sum(ofType(bills, '支出')),
})

/** The latest day first; within a day the bills keep their order. */
export const groupBillsByDay = (bills: BillItem[]): BillDayGroup[] =>
  groupBy(bills, ({ date }) => date.slice(0, 10))
    .map(([dateKey, items]) => ({ dateKey, items, ...summarise(items) }))
    .sort((one, other) => (one.dateKey < other.dateKey ? 1 : -1))

/** The largest first. */
export function categoryStats(bills: BillItem[], billType: BillType): BillCategoryStat[] {
  const wanted = ofType(bills, billType)
  const total = sum(wanted)
  // Grouping by type_id keeps two missing categories apart, though both show as UNKNOWN. Shares
  // are rounded one by one and need not add up to 100: 168, 45, 18 and 6 of 237 give 71, 19, 8 and
  // 3. Where 0 is divided by 0, the NaN becomes 0.
  return groupBy(wanted, ({ type_id }) => type_id)
    .map(([, [first, ...others]]) => ({ category: first.category, amount: sum([first, ...others]) }))
    .map((stat) => ({ ...stat, percent: Math.round((stat.amount / total) * 100) || 0 }))
    .sort((one, other) => other.amount - one.amount)
}

/** Of a year's bills, January first. */
export const monthStats = (bills: Bill[]): BillSummary[] =>
  Array.from({ length: 12 }, (_, index) =>
    summarise(bills.filter(({ date }) => Number(date.slice(5, 7)) === index + 1)),
  )
