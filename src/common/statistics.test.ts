/*
 * Drives the reporter through launch, hide and show on a fake clock and reads the reported seconds
 * from the calls to a mocked `request`. Nothing goes over the network, and the device details come
 * from a made-up `appShell` that is removed after each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { PhoneShell } from '@/platform/device/shell'
import { storage } from '@/platform/storage'
import { type ApiResult, request } from './request'
import { StatisticsReporter } from './statistics'

vi.mock('./request', () => ({ request: vi.fn() }))

const sent = () => vi.mocked(request).mock.calls.map(([{ data }]) => data?.duration)

beforeEach(() => {
  // Fakes `Date` too, so advancing the timers also moves the `Date.now()` from which the reporter
  // takes its seconds.
  vi.useFakeTimers()
  globalThis.appShell = { info: { brand: 'Acme', model: 'One', osName: 'android', osVersion: '14' } } as PhoneShell
  vi.mocked(request)
    .mockReset()
    .mockResolvedValue({ ok: true } as ApiResult)
})

afterEach(() => {
  vi.useRealTimers()
  globalThis.appShell = undefined
})

test('a launch reports a visit, each hide the seconds in front, from three on', async () => {
  const reporter = new StatisticsReporter()
  await reporter.init()
  await vi.advanceTimersByTimeAsync(2900)
  await reporter.onAppHide()
  await vi.advanceTimersByTimeAsync(60_000)
  reporter.onAppShow()
  // The first hide came after 2.9 s, which floors to 2 and is not sent. Showing the app restarts
  // the count, so the minute in the background is left out and 95.9 s become 95.
  await vi.advanceTimersByTimeAsync(95_900)
  await reporter.onAppHide()
  expect(sent()).toEqual([0, 95])
  expect(vi.mocked(request).mock.lastCall?.[0].data).toMatchObject({ device_brand: 'Acme', system_name: 'android' })
})

test('the device keeps its name; a report under way drops the next', async () => {
  // This request never settles, so the first reporter stays busy and drops its hide after 5 s. The
  // second has its own flag and sends its launch.
  vi.mocked(request).mockReturnValue(new Promise(() => {}))
  const first = new StatisticsReporter()
  await first.init()
  await vi.advanceTimersByTimeAsync(5000)
  await first.onAppHide()
  await new StatisticsReporter().init()
  expect(sent()).toEqual([0, 0])
  const [one, two] = vi.mocked(request).mock.calls.map(([{ data }]) => data?.device_id)
  expect(one).toMatch(/^\d{13}_[a-z\d]{1,8}$/)
  expect([two, storage.get('device_id')]).toEqual([one, one])
})
