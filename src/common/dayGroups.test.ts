/*
 * Checks headings, group sizes and order against a clock fixed at 9:00 on 6 May 2026.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { groupByDay } from './dayGroups'

afterEach(() => vi.useRealTimers())

test('a history is read by days', () => {
  vi.setSystemTime(new Date(2026, 4, 6, 9))
  // Tomorrow counts as today, and the last time must join the group of 3 March made two entries
  // earlier.
  const times = [
    new Date(2026, 4, 7),
    new Date(2026, 4, 6),
    new Date(2026, 4, 5, 23, 59),
    new Date(2026, 4, 5),
    new Date(2026, 4, 4, 23, 59),
    new Date(2026, 2, 3),
    new Date(2025, 2, 3),
    0,
    new Date(2026, 2, 3, 8),
  ]
  expect(groupByDay(times.map(Number), (time) => time).map(({ label, rows }) => [label, rows.length])).toEqual([
    ['今天', 2],
    ['昨天', 2],
    ['5月4日', 1],
    ['3月3日', 2],
    ['2025年3月3日', 1],
    ['更早', 1],
  ])
})
