/*
 * Checks that every accepted form of a moment leads to the same local time and that unreadable
 * values give empty text.
 */
import { expect, test } from 'vitest'
import { localDate, readMoment, timeFormat } from './time'

const FULL = 'yyyy-mm-dd hh:MM:ss'
const morning = new Date(2026, 2, 5, 9, 8, 7)

// Ten digits count as seconds, so the divided values are multiplied by 1000 again.
test.each([
  [morning],
  [morning.getTime()],
  [String(morning.getTime())],
  [morning.getTime() / 1000],
  [` ${morning.getTime() / 1000} `],
  ['2026-03-05 09:08:07'],
  ['2026-3-5 09:08:07'],
  [morning.toISOString()],
])('%s is read as the same moment', (value) => {
  expect(timeFormat(value, FULL)).toBe('2026-03-05 09:08:07')
})

test('a day without a time is that day in local time', () => {
  expect(readMoment('2026-03-05')).toEqual(new Date(2026, 2, 5))
  expect(localDate(new Date(2026, 2, 5, 0, 30))).toBe('2026-03-05')
  expect(localDate(new Date(2026, 2, 5, 23, 30))).toBe('2026-03-05')
})

test.each([['soon'], ['2026-13-45'], [Number.NaN], ['May 1'], [new Date('x')]])('%s gives no text', (value) => {
  // NaN is falsy and would be taken for the present moment; the text "NaN" reaches the reader
  // instead.
  expect(timeFormat(value || 'NaN')).toBe('')
})

test('each letter is filled once, whatever its length', () => {
  expect(timeFormat(morning, 'yy/m/d h:M m')).toBe('26/03/05 09:08 m')
})
