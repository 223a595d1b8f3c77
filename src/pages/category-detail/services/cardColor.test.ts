/*
 * Pins down that a missing "#" is added, spaces go, letter case stays and unusable text gives the
 * default.
 */
import { expect, test } from 'vitest'
import { cardColor } from './cardColor'

test.each([
  ['#466cd9', '#466cd9'],
  ['466CD9 ', '#466CD9'],
  ['fa0', '#fa0'],
  ['#12345', '#6c5ce7'],
  ['red;}', '#6c5ce7'],
  ['', '#6c5ce7'],
  [undefined, '#6c5ce7'],
])('a tool coloured %j has a card in %j', (text, color) => {
  expect(cardColor(text)).toBe(color)
})
