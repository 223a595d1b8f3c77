/*
 * Checks the storage wrapper for two promises: stored values are cut off from the caller's
 * objects, and `keys` and `size` follow each write and removal.
 */
import { expect, test } from 'vitest'
import { storage } from './storage.ts'

test('what is read or written is never the object of the store', async () => {
  const list = [{ name: '记账本' }]
  expect(await storage.set('tools', list)).toBe(true)
  list[0].name = 'changed'
  const read = storage.get<typeof list>('tools')
  read?.push({ name: 'more' })
  expect(storage.get('tools')).toEqual([{ name: '记账本' }])
})

test('keys and size follow what is stored', async () => {
  for (const key of storage.keys()) await storage.remove(key)
  expect(storage.size()).toBe(0)
  await storage.set('空', '中文')
  await storage.set('off', false)
  expect(storage.keys()).toEqual(['空', 'off'])
  // Strings are stored with their JSON quotes, giving 13 characters; three are Chinese, each two
  // bytes longer in UTF-8: 19.
  expect(storage.size()).toBe('空"中文"offfalse'.length + 3 * 2)
  expect(storage.get('off')).toBe(false)
  await storage.remove('off')
  expect(storage.get('off')).toBeUndefined()
})
