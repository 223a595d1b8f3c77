/*
 * Checks how a text becomes the numbers behind the wheels and is written back in the format asked
 * for.
 */
import { expect, it } from 'vitest'
import { type MomentFormat, momentWheels, readMoment, turnTo, writeMoment } from './moments'

/**
 * Stands in for a part the text lacks: "08:30" shown as a date takes 2026-05-03 from here. A time
 * without seconds gets 00, though, not 27.
 */
const KNOWN = [2026, 5, 3, 9, 41, 27]

it.each<[string, MomentFormat, string]>([
  ['2024-02-29 08:30:15', 'YYYY-MM-DD hh:mm:ss', '2024-02-29 08:30:15'],
  ['2024-02-29 08:30', 'YYYY-MM-DD hh:mm:ss', '2024-02-29 08:30:00'],
  ['2024-02-29', 'YYYY-MM-DD hh:mm', '2024-02-29 09:41'],
  ['08:30', 'hh:mm', '08:30'],
  ['08:30', 'YYYY-MM-DD', '2026-05-03'],
  ['2023-02-31 25:00', 'YYYY-MM-DD hh:mm', '2023-02-28 23:00'],
  ['', 'hh:mm:ss', '09:41:27'],
])('"%s" is shown as %s: %s', (text, format, shown) => {
  expect(writeMoment(readMoment(text, KNOWN), format)).toBe(shown)
})

it('has a wheel for each unit asked for, with the days of the month', () => {
  const wheels = momentWheels([2024, 2, 29, 8, 30, 0], 'YYYY-MM-DD hh:mm')
  expect(wheels.map(({ texts, chosen }) => [texts[0], texts[chosen], texts.at(-1)])).toEqual([
    ['1900年', '2024年', '2100年'],
    ['1月', '2月', '12月'],
    ['1日', '29日', '29日'],
    ['0时', '8时', '23时'],
    ['0分', '30分', '59分'],
  ])
})

// The second argument is the place of the turned unit, 0 for the year and 1 for the month; the
// third is its new value.
it('keeps the day within the month when another wheel turns', () => {
  expect(turnTo([2024, 2, 29, 0, 0, 0], 0, 2025).slice(0, 3)).toEqual([2025, 2, 28])
  expect(turnTo([2025, 1, 31, 0, 0, 0], 1, 4).slice(0, 3)).toEqual([2025, 4, 30])
})
