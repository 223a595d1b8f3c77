/*
 * Supplies what a new book starts with: the ready-made categories and a month of sample bills. The
 * categories are plain constants, but the bills can only be built once the categories are stored,
 * since a bill refers to its category by _cid. openBook therefore seeds DEFAULT_TYPES, reads them
 * back and hands the result to exampleBills.
 */
import { localDate, nowSeconds } from '@/common/utils/time'
import type { BillFields, MoneyType } from './moneylogService'

const EXPENSE_TYPES = [
  ['餐饮', '🍽️', '#FF6B6B'],
  ['外卖', '🥡', '#E05C2B'],
  ['购物', '🛒', '#4ECDC4'],
  ['交通', '🚇', '#45B7D1'],
  ['汽车', '🚗', '#FFD166'],
  ['服饰', '👕', '#FF9F1C'],
  ['娱乐', '🎤', '#F85F6A'],
  ['数码', '💻', '#54A0FF'],
  ['通讯', '📱', '#5F27CD'],
  ['住房', '🏠', '#6A0572'],
  ['医疗', '🏥', '#7B8F98'],
  ['教育', '🏫', '#FEA47F'],
  ['书籍', '📚', '#60AD91'],
  ['聚餐', '🥂', '#E63946'],
  ['旅行', '🏕️', '#3D99B0'],
  ['运动', '🏃', '#F28B82'],
  ['理发', '💇', '#D62828'],
  ['宠物', '🐱', '#7209B7'],
  ['蔬菜', '🥬', '#00BB8A'],
  ['水果', '🍎', '#FF9D9D'],
  ['零食', '🍭', '#F72585'],
  ['饮料', '🍹', '#B527CE'],
  ['快递', '📦', '#A18CD1'],
  ['游戏', '🎮', '#63DFDF'],
  ['人情', '👫', '#FFC837'],
  ['发红包', '🧧', '#D62828'],
  ['送礼物', '🎁', '#FED766'],
  ['公益', '❤️', '#E850AA'],
  ['其他支出', '💸', '#A0A0A0'],
]

const INCOME_TYPES = [
  ['工资', '🧾', '#388E3C'],
  ['兼职', '🕐', '#778AAA'],
  ['理财', '💹', '#F2994A'],
  ['收红包', '🧧', '#D90429'],
  ['奖金', '💰', '#FB5607'],
  ['生意', '🏪', '#38A3A5'],
  ['生活费', '💴', '#7483A5'],
  ['其他收入', '👛', '#52C41A'],
]

/**
 * Numbers each list from 1 on its own, so 餐饮 and 工资 both get sort_order 1; the number orders
 * categories only within one bill_type.
 */
const typesOf = (bill_type: MoneyType['bill_type'], types: string[][]) =>
  types.map(([name, icon, color], index) => ({ name, icon, color, bill_type, sort_order: index + 1 }))

export const DEFAULT_TYPES = [...typesOf('支出', EXPENSE_TYPES), ...typesOf('收入', INCOME_TYPES)]

/**
 * The type is matched by name against the stored categories. The days have two digits and end at
 * 12, so they exist in every month.
 */
const EXAMPLES = [
  { day: '01', type: '工资', title: '本月工资', amount: 8500, payment: '银行卡' },
  { day: '02', type: '餐饮', title: '早餐', amount: 18, payment: '微信' },
  { day: '03', type: '外卖', title: '午餐外卖', amount: 45, payment: '支付宝' },
  { day: '05', type: '交通', title: '地铁', amount: 6, payment: '微信' },
  { day: '06', type: '收红包', title: '朋友红包', amount: 100, payment: '微信' },
  { day: '08', type: '购物', title: '超市采购', amount: 168, payment: '微信' },
  { day: '12', type: '奖金', title: '项目奖金', amount: 1200, payment: '银行卡' },
]

/** In the current month, some of them perhaps still to come. */
export function exampleBills(types: MoneyType[]): (BillFields & { create_time: number })[] {
  const month = localDate().slice(0, 7)
  return EXAMPLES.flatMap(({ day, type, ...bill }) => {
    const category = types.find(({ name }) => name === type)
    // A bill whose category is not among the given types is left out, as flatMap drops the empty
    // array.
    if (!category) return []
    const { _cid: type_id, bill_type } = category
    return { ...bill, type_id, bill_type, date: `${month}-${day}`, create_time: nowSeconds() }
  })
}
