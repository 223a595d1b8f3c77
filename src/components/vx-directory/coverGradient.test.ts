/*
 * Compares the whole gradient text, for a colour and for none.
 */
import { expect, test } from 'vitest'
import { coverGradient } from './coverGradient'

test('a cover grows darker towards its corner, and no channel turns round', () => {
  // 16 - 30 stops at 0; 32 and 48 become 2 and 18.
  expect(coverGradient('#102030')).toBe('linear-gradient(135deg, rgba(16,32,48, 0.85), rgba(0,2,18, 0.95))')
  expect(coverGradient('')).toBe('linear-gradient(135deg, #667eea, #764ba2)')
})
