/*
 * Types whole key sequences into the amount keypad and checks both the text shown and the sum it
 * comes to.
 */
import { expect, test } from 'vitest'
import { computeAmount, pressKey } from './amount'

// "1.234" is rounded to 1.23, but "1.234+." keeps 1.234, as a number followed by a lone point
// counts as typed. 400 nines overflow to infinity and give 0.
test.each([
  ['00', '0', 0],
  ['05', '5', 5],
  ['1.5.3', '1.53', 1.53],
  ['.5', '0.5', 0.5],
  ['+7', '7', 7],
  ['5++-', '5+', 5],
  ['5+00', '5+0', 5],
  ['12+8', '12+8', 20],
  ['12+8+.', '12+8+.', 20],
  ['5+.', '5+.', 5],
  ['1.234+.', '1.234+.', 1.234],
  ['1.234', '1.234', 1.23],
  ['0.1+0.2', '0.1+0.2', 0.3],
  ['5-8', '5-8', 0],
  ['9'.repeat(400), '9'.repeat(400), 0],
])('the keys %s show %s and come to %d', (keys, shown, amount) => {
  const text = [...keys].reduce(pressKey, '')
  expect([text, computeAmount(text)]).toEqual([shown, amount])
})

test('the last character, or all of them, can be taken back', () => {
  expect([pressKey('12+', '⌫'), pressKey('', '⌫'), pressKey('12+3', 'AC')]).toEqual(['12', '', ''])
})
