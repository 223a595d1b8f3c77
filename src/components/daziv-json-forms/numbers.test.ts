/*
 * Checks that a value is held within the range before it is rounded to the step's decimals; halves
 * go away from zero, except at a whole step.
 */
import { expect, test } from 'vitest'
import { validateValue } from './numbers'

test.each([
  [1250, { max: 3000, step: 100 }, 1250],
  [5000, { max: 3000 }, 3000],
  [-2.5, { min: -10 }, -2],
  [1.25, { step: 0.5 }, 1.3],
  [-1.25, { min: -5, step: 0.1 }, -1.3],
  [1.005, { step: 0.01 }, 1.01],
  [0.1 + 0.2, { step: 0.1 }, 0.3],
  [12, { min: '1', max: '9', step: 'x' }, 9],
])('%d in %j becomes %d', (value, range, valid) => {
  expect(validateValue(value, range)).toBe(valid)
})
