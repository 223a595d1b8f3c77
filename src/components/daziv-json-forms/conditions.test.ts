import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { isFieldVisible } from './conditions'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2024, 4, 3, 10, 30) }))
afterEach(() => void vi.useRealTimers())

/** Whether a field shows that wants `operator` to hold between another field's value and `wanted`. */
const shows = (value: unknown, operator: unknown, wanted: unknown) =>
  isFieldVisible({ field: 'other', operator, value: wanted }, [{ key: 'other', value: value as string }])

test.each([
  // equality needs the same kind; a number also counts the entries of a list
  [true, '=', true, true],
  [false, '=', true, false],
  ['b', '==', 'a', false],
  [3, '=', '3', true],
  [['a', 'b'], '=', 2, true],
  [['a', 'b'], '!=', 2, false],
  ['b', '!=', 'a', true],
  ['a', '!=', 'a', false],
  [['a'], '!=', ['a'], true],
  // sizes: numbers, lengths of texts and lists
  [5, '>', 5, false],
  [5, '>=', 5, true],
  ['ab', '<', 3, true],
  [['a'], '<=', 0, false],
  ['9', '>', '10', true],
  // membership
  ['上海', 'in', ['北京', '上海'], true],
  ['广州', 'in', ['北京', '上海'], false],
  ['广州', 'not in', ['北京', '上海'], true],
  [['a', 'b'], 'in', 'c', false],
  ['xabcx', 'in', 'abc', true],
  [3, 'in', 3, false],
  [3, 'not in', 3, true],
  // dates; a time of day is one of today
  ['10:30', 'after', '09:00', true],
  ['2024-05-02 23:59', 'before', '2024-05-03', true],
  ['2024-05-03T08:00', 'after', '2024-05-03 09:00:00', false],
  ['soon', 'after', '2024-05-03', false],
  ['2024-05-03 10:59', 'sameHour', '10:00', true],
  ['2024-05-03 11:00', 'sameHour', '10:00', false],
  ['soon', 'sameHour', '10:00', true],
  ['soon', 'sameDay', '2024-05-03', false],
  ['2024-05-03 11:00', 'sameDay', '2024-05-03', true],
  // now, in the days around a date
  ['2024-05-05', 'beforeDays', 3, true],
  ['2024-05-07', 'beforeDays', 3, false],
  ['2024-05-02', 'afterDays', 2, true],
  ['2024-05-07', 'beforeOutDays', 3, true],
  ['2024-04-29', 'afterOutDays', 3, true],
  ['2024-05-01', 'aroundDay', 1, false],
  ['2024-05-01', 'notAroundDay', 1, true],
  ['soon', 'beforeDays', 3, true],
  // nothing to compare, or no such comparison
  [undefined, '=', true, true],
  [1, 'constructor', 2, true],
  [1, '', 2, true],
])('%j %s %j: %s', (value, operator, wanted, holds) => {
  expect(shows(value, operator, wanted)).toBe(holds)
})

const on = { field: 'on', operator: '=', value: true }
const off = { field: 'off', operator: '=', value: true }

test.each([
  [undefined, true],
  [null, true],
  [false, false],
  [1, true],
  [2, false],
  ['no', true],
  [on, true],
  [off, false],
  [{ ...off, field: 'missing' }, true],
  [{ field: 'off', operator: '=' }, true],
  [[on, off], false],
  [[on, 'broken'], true],
  [{ and: [on, off] }, false],
  [{ and: [] }, true],
  [{ or: [off, on] }, true],
  [{ or: [] }, false],
  [{ or: [{ and: [on] }] }, false],
  [{ or: 'broken' }, true],
  [{ and: [on], or: [off] }, true],
])('the condition %j: %s', (condition, visible) => {
  const fields = [
    { key: 'on', value: true },
    { key: 'off', value: false },
  ]
  expect(isFieldVisible(condition, fields)).toBe(visible)
})
