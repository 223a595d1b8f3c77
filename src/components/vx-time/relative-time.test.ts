/*
 * Checks the limits between the wordings.
 */
import { expect, test } from 'vitest'
import { relativeTime } from './relative-time'

/**
 * Months count from 0, so this is noon on 10 March 2026.
 */
const NOW = new Date(2026, 2, 10, 12).getTime()

test.each([
  [-60, '刚刚'],
  [29, '刚刚'],
  [30, '1分钟前'],
  [61, '2分钟前'],
  [3600, '1小时前'],
  [3601, '2小时前'],
  [86400, '1天前'],
  [2 * 86400, '2天前'],
  [4 * 86400 - 1, '3天前'],
  [4 * 86400, '2026-03-06'],
])('%i seconds ago reads %s', (seconds, text) => {
  expect(relativeTime(NOW - seconds * 1000, NOW)).toBe(text)
  // The same moment given in seconds must read alike.
  expect(relativeTime(NOW / 1000 - seconds, NOW)).toBe(text)
})
