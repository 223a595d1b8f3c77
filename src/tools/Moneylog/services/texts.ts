/*
 * Formats amounts, dates and bills as the Chinese text that is shown or shared. shareText puts a
 * title line above one shareLine per bill, in the order given.
 */
import type { BillItem } from './figures'

const BILL_WEEKDAYS = ['周日', '周一', '周二', '周三', '周四', '周五', '周六']

/** "12.50"; what rounds to nothing has no sign. */
export const money = (amount: number) => amount.toFixed(2).replace(/^-(0\.00)$/, '$1')

/** "2026-03" as "2026年3月". */
export function monthLabel(month: string): string {
  // Number drops the leading zero, so "03" becomes 3.
  const [year, number] = month.split('-').map(Number)
  return `${year}年${number}月`
}

/** "2026-03-05" as "3月5日". */
export function dayLabel(date: string): string {
  const [, month, day] = date.split('-').map(Number)
  return `${month}月${day}日`
}

/**
 * The added time makes the date local; a bare date is read as UTC and would fall on the day before
 * west of Greenwich.
 */
export const weekday = (date: string) => BILL_WEEKDAYS[new Date(`${date}T00:00`).getDay()]

function shareLine({ date, category, title, bill_type, amount, payment }: BillItem): string {
  // The sign comes from the bill's kind, so amounts are expected to be positive.
  const signed = `${bill_type === '收入' ? '+' : '-'}${money(amount)}`
  return [date, category.name, title, signed, payment && `· ${payment}`].filter(Boolean).join(' ')
}

export const shareText = (bills: BillItem[]) => ['记账本账单分享', ...bills.map(shareLine)].join('\n')
