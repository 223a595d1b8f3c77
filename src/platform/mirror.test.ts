/*
 * Drives `createMirror` over a place whose writes stay pending until the test answers them, which
 * makes the state between a `set` and its outcome visible. `settle` answers the oldest waiting
 * write, so its calls must follow the order of the `set` calls.
 */
import { expect, test, vi } from 'vitest'
import { createMirror } from './mirror.ts'

/** A place that keeps a text only when told to: each write waits for `settle`. */
function slowPlace() {
  const texts = new Map<string, string>()
  const waiting: ((keeps: boolean) => void)[] = []
  return {
    texts,
    settle: (keeps: boolean) => waiting.shift()?.(keeps),
    readAll: async () => new Map(texts),
    read: async (key: string) => texts.get(key),
    write: (key: string, text: string | undefined) =>
      new Promise<void>((done, refused) => {
        waiting.push((keeps) => {
          if (!keeps) return refused(new Error('full'))
          if (text === undefined) texts.delete(key)
          else texts.set(key, text)
          done()
        })
      }),
  }
}

test('a value shows before it is kept, and the last kept one shows again after refusals', async () => {
  const place = slowPlace()
  const mirror = createMirror('test', place)
  const first = mirror.set('a', 'one')
  expect(mirror.get('a')).toBe('one')
  // `set` reaches `place.write` before its first await, so the write is already waiting here.
  place.settle(true)
  expect(await first).toBe(true)

  const second = mirror.set('a', 'two')
  const third = mirror.set('a', undefined)
  expect(mirror.keys()).toEqual([])
  place.settle(false)
  expect(await second).toBe(false)
  // The refused second write leaves the newer third one underway, so the key still reads as
  // removed; only the third refusal uncovers "one".
  expect(mirror.get('a')).toBeUndefined()
  place.settle(false)
  expect(await third).toBe(false)
  expect(mirror.get('a')).toBe('one')
  expect(mirror.keys()).toEqual(['a'])
})

test('a change in one window reaches the others', async () => {
  const place = slowPlace()
  place.texts.set('token', 'old')
  const [here, there] = [createMirror('shared', place), createMirror('shared', place)]
  // `load` also opens the broadcast channel; without it neither mirror would send or hear a
  // change.
  await Promise.all([here.load(), there.load()])
  expect(there.get('token')).toBe('old')

  const signOut = here.set('token', undefined)
  place.settle(true)
  await signOut
  // The message arrives later and makes the other mirror read the place again, hence the polling.
  await vi.waitFor(() => expect(there.get('token')).toBeUndefined())
})
