/*
 * Checks that a wanted date is moved to the nearest one within its limits, written back in the
 * form of its kind. Among the cases are a day the month lacks, a minimum later than the maximum,
 * which then wins, and a maximum without a time, which leaves the whole day open.
 */
import { expect, test } from 'vitest'
import { type DateKind, dateWheels, readDate, writeDate } from './dateWheels'

test.each<[DateKind, string, { min?: string; max?: string }, string]>([
  ['date', '2024-02-29', {}, '2024-02-29'],
  ['date', '2023-02-31', {}, '2023-02-28'],
  ['date', '2019-12-31', { min: '2020-05-10' }, '2020-05-10'],
  ['date', '2020-06-01', { min: '2020-05-10' }, '2020-06-01'],
  ['date', '2024-05-01', { min: '2024-06-01', max: '2024-03-01' }, '2024-06-01'],
  ['month', '2024-05', { max: '2024-03' }, '2024-03'],
  ['time', '07:05', { min: '07:30', max: '22:00' }, '07:30'],
  ['datetime', '2024-05-03 23:59', { max: '2024-05-03 08:30' }, '2024-05-03 08:30'],
  ['datetime', '2024-05-03 23:59', { max: '2024-05-03' }, '2024-05-03 23:59'],
])('the %s nearest to %s within %o is %s', (kind, wanted, { min, max }, nearest) => {
  const { columns, value } = dateWheels(kind, readDate(wanted), readDate(min), readDate(max))
  expect(writeDate(kind, value)).toBe(nearest)
  // Each wheel must offer the number chosen for it.
  expect(columns.map((column, index) => column.some((choice) => choice.value === value[index]))).not.toContain(false)
})
