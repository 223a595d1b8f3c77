/*
 * Decides whether a form field shows, from conditions on the values of other fields.
 * isFieldVisible sorts a condition by its shape and hands the well-formed parts to
 * evaluateCondition, which finds the other field by its key and the comparison by its operator in
 * TESTS. A comparison answers undefined when the kinds of values don't suit it, and
 * evaluateCondition counts that as holding. Comparisons with the present moment read the clock at
 * each call, so an answer can change while the values stay the same.
 */
import { localDate, readMoment, timeFormat } from '@/common/utils/time'
import type { FormFieldConfig } from './types'

const HOUR = 'yyyy-mm-dd hh'

type Fields = readonly Pick<FormFieldConfig, 'key' | 'value'>[]

/** Reads a date, a date with a time of day, and a time of day as one of today; null for anything else. */
export function parseStringToDate(text: unknown): Date | null {
  // The pattern also matches the empty text, so "" and "2024" both give null.
  if (typeof text !== 'string' || /^\d*$/.test(text)) return null
  return readMoment(/^\d\d:\d\d(:\d\d)?$/.test(text) ? `${localDate()} ${text}` : text)
}

/** Undefined when the operator says nothing about values of these kinds; such a condition holds. */
type Test = (wanted: unknown, value: unknown) => boolean | undefined

/**
 * A text counts by its length even if it consists of digits: "9" against a wanted 5 compares 1
 * with 5.
 */
const sizeOf = (value: unknown) => (typeof value === 'string' || Array.isArray(value) ? value.length : value)

const equals: Test = (wanted, value) => {
  if (typeof wanted === 'number' && Array.isArray(value)) return value.length === wanted
  // Lists and null are of type "object" too, so two lists are never compared and the answer is
  // undefined.
  return typeof wanted === typeof value && typeof wanted !== 'object' ? value === wanted : undefined
}

const contains: Test = (wanted, value) => {
  if (Array.isArray(wanted)) return wanted.includes(value)
  if (Array.isArray(value)) return value.includes(wanted)
  return typeof wanted === 'string' && typeof value === 'string' && value.includes(wanted)
}

const not =
  (test: Test): Test =>
  (wanted, value) => {
    const holds = test(wanted, value)
    // Undefined is passed on, so a comparison and its opposite both hold where the kinds don't
    // fit.
    return holds === undefined ? undefined : !holds
  }

const bySize =
  (test: (size: number, wanted: number) => boolean): Test =>
  (wanted, value) => {
    const size = sizeOf(value)
    return typeof wanted === 'number' && typeof size === 'number' ? test(size, wanted) : undefined
  }

const byDate =
  (test: (date: Date, wanted: Date) => boolean, unreadable = false): Test =>
  (wanted, value) => {
    if (typeof wanted !== 'string' || typeof value !== 'string') return undefined
    const [date, other] = [parseStringToDate(value), parseStringToDate(wanted)]
    // When either text can't be read as a date, the answer is `unreadable`: false, except for
    // `sameHour`, which passes true.
    return date && other ? test(date, other) : unreadable
  }

/** `start` and `end` lie the wanted number of calendar days before and after the value's date. */
const byNow =
  (test: (now: number, start: number, date: number, end: number) => boolean): Test =>
  (days, value) => {
    const date = parseStringToDate(value)
    if (typeof days !== 'number' || !date) return undefined
    // setDate changes its object, hence the copy. It rolls over months and keeps the local time of
    // day: 2 May less 3 days is 29 April.
    const shifted = (by: number) => new Date(date).setDate(date.getDate() + by)
    return test(Date.now(), shifted(-days), date.getTime(), shifted(days))
  }

const aroundDay = byNow((now, start, _, end) => start <= now && now <= end)

/**
 * A Map finds only what was put in. In a plain object an operator such as "constructor" would find
 * an inherited member.
 */
const TESTS = new Map<unknown, Test>([
  ['=', equals],
  ['==', equals],
  ['!=', not(equals)],
  ['>', bySize((size, wanted) => size > wanted)],
  ['<', bySize((size, wanted) => size < wanted)],
  ['>=', bySize((size, wanted) => size >= wanted)],
  ['<=', bySize((size, wanted) => size <= wanted)],
  ['in', contains],
  ['not in', not(contains)],
  ['before', byDate((date, wanted) => date < wanted)],
  ['after', byDate((date, wanted) => date > wanted)],
  ['sameDay', byDate((date, wanted) => timeFormat(date) === timeFormat(wanted))],
  ['sameHour', byDate((date, wanted) => timeFormat(date, HOUR) === timeFormat(wanted, HOUR), true)],
  ['beforeDays', byNow((now, start, date) => start <= now && now <= date)],
  ['afterDays', byNow((now, _, date, end) => date <= now && now <= end)],
  ['beforeOutDays', byNow((now, start) => now < start)],
  ['afterOutDays', byNow((now, _start, _date, end) => now > end)],
  ['aroundDay', aroundDay],
  ['notAroundDay', not(aroundDay)],
])

interface Unread {
  [member: string]: unknown
}

const isRecord = (value: unknown): value is Unread => typeof value === 'object' && value !== null

/**
 * The looser `!= null` lets an empty text or 0 pass as field or operator, while a condition whose
 * wanted value is null or a plain object is not well formed.
 */
const isWellFormed = (condition: unknown): condition is Unread =>
  isRecord(condition) &&
  condition.field != null &&
  condition.operator != null &&
  (Array.isArray(condition.value) || ['string', 'number', 'boolean'].includes(typeof condition.value))

function evaluateCondition({ field, value: wanted, operator }: Unread, fields: Fields): boolean {
  // The first field with the key counts. A missing field or a null value makes the condition hold
  // whatever the operator, but false, 0 and "" are compared.
  const value = fields.find(({ key }) => key === field)?.value
  return value == null || (TESTS.get(operator)?.(wanted, value) ?? true)
}

/** Whether a condition lets its field show. The server may send anything as one; what can't be read shows the field. */
export function isFieldVisible(condition: unknown, fields: Fields): boolean {
  // Entries that can't be read count as holding here and as not holding in `oneHolds`, so they
  // never decide a list in which others can be read.
  const allHold = (list: unknown) =>
    !Array.isArray(list) || list.every((one) => !isWellFormed(one) || evaluateCondition(one, fields))
  const oneHolds = (list: unknown) =>
    !Array.isArray(list) || list.some((one) => isWellFormed(one) && evaluateCondition(one, fields))

  if (typeof condition === 'boolean') return condition
  if (typeof condition === 'number') return condition === 1
  if (Array.isArray(condition)) return allHold(condition)
  if (!isRecord(condition)) return true
  // `and` comes first: an `or` beside it is ignored.
  if (condition.and != null) return allHold(condition.and)
  if (condition.or != null) return oneHolds(condition.or)
  return allHold([condition])
}
