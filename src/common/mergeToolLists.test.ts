/*
 * Pins the merge with one example: tool 2 goes because the fresh list lacks it, 3 comes first, and
 * 1 takes its new name but keeps its icon.
 */
import { expect, test } from 'vitest'
import { mergeToolLists } from './mergeToolLists'

test('the fresh list decides which tools there are and in what order, and adds to what is known of each', () => {
  const shown = [
    { id: 1, name: 'A', icon: 'x' },
    { id: 2, name: 'B', icon: 'y' },
  ]
  const fresh = [
    { id: 3, name: 'C' },
    { id: 1, name: 'new A' },
  ]
  expect(mergeToolLists<{ id: number; name: string; icon?: string }>(shown, fresh)).toEqual([
    { id: 3, name: 'C' },
    { id: 1, name: 'new A', icon: 'x' },
  ])
})
