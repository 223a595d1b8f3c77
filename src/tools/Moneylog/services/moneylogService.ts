import { nowSeconds } from '@/common/utils/time'
import { type DbResult, having, localDb } from '@/database'
import { DEFAULT_TYPES, exampleBills } from './defaults'

export const BILL_TYPES = ['支出', '收入'] as const

export type BillType = (typeof BILL_TYPES)[number]

export interface Category {
  name: string
  /** An emoji. */
  icon: string
  /** As "#ff6b6b". */
  color: string
}

/** A category as it is kept. */
export interface MoneyType extends Category {
  _cid: string
  bill_type: BillType
  sort_order: number
}

/** What the user fills in. */
export interface BillFields {
  type_id: string
  title: string
  amount: number
  /** That of its category. */
  bill_type: BillType
  payment: string
  /** "YYYY-MM-DD" */
  date: string
}

export interface Bill extends BillFields {
  _cid: string
  create_time: number
}

export const PAYMENT_METHODS = ['微信', '支付宝', '现金', '银行卡', '购物卡']

const TYPES = 'money_types'
const BILLS = 'money_records'

/** The categories. An empty book gets the usual ones, and some bills as an example. */
export async function openBook(): Promise<DbResult<MoneyType[]>> {
  await localDb.seedOnce(TYPES, DEFAULT_TYPES)
  const types = await localDb.select<MoneyType>(TYPES, { order: { sort_order: 'ASC' } })
  if (types.ok) await localDb.seedOnce(BILLS, exampleBills(types.data))
  return types
}

/** Those of a month, "2026-03", of a year, "2026", or all of them. */
export const getBills = (period = '') =>
  localDb.select<Bill>(BILLS, {
    where: [{ key: 'date', op: 'LIKE', value: `${period}%` }],
    order: { create_time: 'DESC' },
  })

export const addRecord = (bill: BillFields) => localDb.insert(BILLS, { ...bill, create_time: nowSeconds() })

export const updateRecord = (_cid: string, bill: BillFields) =>
  localDb.update(BILLS, { where: having('_cid', _cid), data: bill })

/** All of them, or none. */
export const deleteRecords = (_cids: string[]) =>
  localDb.remove(BILLS, { where: [{ key: '_cid', op: 'IN', value: _cids }] })

export const clearAllRecords = () => localDb.remove(BILLS, { where: [] })
