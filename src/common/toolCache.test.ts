/*
 * Tests the tool list's path from a mocked server reply through filtering and storage to the
 * caller, with the error that explains a short list. `answer` and `fail` set what later requests
 * get until they are called again. Each test starts without a stored list, because a stored one
 * would be served before the server is asked.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/platform/storage'
import { type ApiResult, request } from './request'
import { toolCache } from './toolCache'

vi.mock('./request', () => ({ request: vi.fn() }))

const answer = (data: unknown) => vi.mocked(request).mockResolvedValue({ ok: true, data } as ApiResult)
const fail = () => vi.mocked(request).mockResolvedValue({ ok: false, code: -1 } as ApiResult)
const names = async (force?: boolean) => (await toolCache.getTools(force)).map(({ name }) => name)

beforeEach(() => {
  toolCache.clearCache()
  vi.mocked(request).mockClear()
})

test('tools that cannot be opened or named are left out, missing details get their defaults', async () => {
  answer({
    list: [
      { id: 1, path: '/tools/A/A' },
      { id: 2, name: 'B' },
      { id: 3, name: '  ', page_path: '/tools/C/C' },
    ],
  })
  expect(await toolCache.getTools()).toEqual([
    expect.objectContaining({ id: 1, name: '未命名工具', page_path: '/tools/A/A', background_color: '#466cd9' }),
  ])
})

test('the list outlives failures, and says why it fell short', async () => {
  fail()
  expect([await names(), toolCache.getLastError()]).toEqual([[], 'network'])
  answer([{ id: 1, name: 'A' }])
  expect([await names(), toolCache.getLastError()]).toEqual([[], 'empty'])
  answer([{ id: 1, name: 'A', page_path: '/a' }])
  expect([await names(), toolCache.getLastError()]).toEqual([['A'], null])
  fail()
  expect([await names(true), toolCache.getLastError()]).toEqual([['A'], 'stale'])
  // A forced read hands on the server's empty answer but leaves the stored list alone, so the
  // plain read after it finds A again and resets the error.
  answer([])
  expect([await names(true), toolCache.getLastError()]).toEqual([[], 'empty'])
  expect([await names(), toolCache.getLastError()]).toEqual([['A'], null])
})

test('a list older than three hours is served at once and renewed behind it', async () => {
  answer([{ id: 1, name: 'old', page_path: '/a' }])
  await names()
  // Forgets the request that filled the storage, so the counts below cover only the later reads.
  vi.mocked(request).mockClear()
  answer([{ id: 1, name: 'new', page_path: '/a' }])
  expect(await names()).toEqual(['old'])
  expect(request).not.toHaveBeenCalled()

  // One second past the limit. The next read starts a renewal without waiting for it and still
  // returns the old list, hence the polling for the new one.
  await storage.set('app_all_tools_time', Date.now() - 3 * 60 * 60_000 - 1000)
  expect(await names()).toEqual(['old'])
  await vi.waitFor(async () => expect(await names()).toEqual(['new']))
  expect(request).toHaveBeenCalledOnce()
})
