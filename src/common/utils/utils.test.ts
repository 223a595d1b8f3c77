/*
 * Tests the helpers for data, text and timing under a faked clock, which is set up before each
 * test and removed after it. The timing helpers keep their state in the module, so each burst has
 * to run out before the next one begins.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { deepClone, generateUUID, treeMap } from './data'
import { base64Decode, base64Encode, md5 } from './text'
import { debounce, throttle } from './timing'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('a copy shares nothing with its original', () => {
  const original = { day: new Date(5), list: [{ a: 1 }], match: /x/g, none: null }
  const copy = deepClone(original)
  expect(copy).toEqual(original)
  expect(copy.day).not.toBe(original.day)
  expect(copy.list[0]).not.toBe(original.list[0])
})

test('a tree is walked parents first', () => {
  const seen: string[] = []
  treeMap([{ id: 'a', sub: [{ id: 'b', sub: [{ id: 'c' }] }] }, { id: 'd' }], ({ id }) => seen.push(id), 'sub')
  expect(seen.join('')).toBe('abcd')
})

test('ids have the shape of a UUID', () => {
  expect(generateUUID()).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/)
})

test('Base64 carries Chinese, and what is none comes back as it is', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  expect(base64Encode('中文 100%')).toBe('5Lit5paHIDEwMCU=')
  // Decoding puts up with spaces around the text and with the missing "=" at its end.
  expect(base64Decode(' 5Lit5paHIDEwMCU\n')).toBe('中文 100%')
  // The first two are not Base64 at all; "/w==" is, but its single byte 0xFF is not valid UTF-8.
  for (const text of ['中文', '%%%', '/w==']) expect(base64Decode(text)).toBe(text)
  // Half of a surrogate pair has no UTF-8 form, so encoding throws inside and the text is handed
  // back.
  expect(base64Encode('\ud800')).toBe('\ud800')
  expect(await md5('中文')).toBe('a7bac2239fcdcb3a067903d8077c4a07')
})

test('of a burst the last call runs, or the first', () => {
  const runs: string[] = []
  debounce(() => runs.push('first'))
  vi.advanceTimersByTime(100)
  debounce(() => runs.push('last'))
  // The second call at 100 ms started the 500 ms anew: nothing has run at 599, and the job runs at
  // 600.
  vi.advanceTimersByTime(499)
  expect(runs).toEqual([])
  vi.advanceTimersByTime(1)
  expect(runs).toEqual(['last'])

  // "a" runs at once, while "b" only prolongs the wait.
  for (const name of ['a', 'b']) debounce(() => runs.push(name), 500, true)
  vi.advanceTimersByTime(500)
  for (const name of ['c', 'd']) throttle(() => runs.push(name))
  vi.advanceTimersByTime(500)
  throttle(() => runs.push('e'), 500, false)
  expect(runs).toEqual(['last', 'a', 'c'])
  vi.advanceTimersByTime(500)
  expect(runs.at(-1)).toBe('e')
})
