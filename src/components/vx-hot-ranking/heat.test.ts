/*
 * Checks formatHeat around its unit borders and at halves, where 1150 stays at 1.1k because 1.15
 * is stored just below its half.
 */
import { expect, test } from 'vitest'
import { formatHeat } from './heat'

test('counts are shortened to one decimal, an exact half upwards', () => {
  const counts = [999, 1000, 1050, 1150, 1250, 9999, 10000, 12500, 123456]
  expect(counts.map(formatHeat).join()).toBe('999,1k,1.1k,1.1k,1.3k,10k,1w,1.3w,12.3w')
})
