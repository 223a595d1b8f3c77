/*
 * Tests accounts through the routes of an app that each test starts for itself, from registering
 * through renewal to logout, and looks at what reaches the disk. Time passes by moving a faked
 * clock, so hours of waiting cost nothing. Refusals are told apart by the `code` that `call` gives
 * back.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Tokens } from './accounts.ts'
import { startApp } from './testApp.ts'

// Only `Date` is faked: real timers go on running, so what the server waits for can still finish.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

const HOUR = 60 * 60_000

test('a new user signs in and reads a whole record; password and tokens lie nowhere in the clear', async () => {
  const { call, signUp, dataDir } = startApp()
  const tokens = await signUp('xiaohe1')
  const info = await call<Record<string, unknown>>('/api/v1/user/info', { token: tokens.access_token })
  expect(info.data).toMatchObject({ account: 'xiaohe1', name: 'xiaohe1', logo: '', email: '', wx: '', is_guest: false })

  // The name differs from the first only in its capitals, and still counts as taken.
  expect(await call('/api/v1/user/register', { body: { account: 'XiaoHe1', password: 'other-22' } })).toMatchObject({
    code: 403,
    msg: '该账号已被注册',
  })
  expect((await call('/api/v1/user/login', { body: { account: 'xiaohe1', password: 'secret-2' } })).code).toBe(403)

  const files = readdirSync(dataDir).filter((name) => name.endsWith('.json'))
  const stored = files.map((name) => readFileSync(join(dataDir, name), 'utf8')).join()
  // Only the part after the dot is secret; the session id before it is stored as a key.
  const secrets = ['secret-1', ...Object.values(tokens).map((token) => token.split('.')[1])]
  expect(secrets.filter((secret) => stored.includes(secret))).toEqual([])
})

test('each refresh token buys one new pair, and an expired access token matters only where a user is needed', async () => {
  const { call, signUp } = startApp()
  const first = await signUp('renewing')
  // Three hours outlast the access token's two, but not the refresh token's sixty days.
  vi.setSystemTime(Date.now() + 3 * HOUR)
  expect((await call('/api/v1/user/info', { token: first.access_token })).code).toBe(401)
  expect((await call('/api/v1/user/info')).code).toBe(402)
  expect((await call('/api/v1/tool/home-tabs', { token: first.access_token })).code).toBe(200)

  const body = { refresh_token: first.refresh_token }
  // All three requests carry the same token. The one that wins replaces the stored hash, so the
  // others no longer match.
  const renewals = await Promise.all([1, 2, 3].map(() => call<Tokens>('/api/v1/user/refreshToken', { body })))
  const won = renewals.filter(({ code }) => code === 200)
  expect(won).toHaveLength(1)
  expect((await call('/api/v1/user/info', { token: won[0].data.access_token })).code).toBe(200)

  await call('/api/v1/user/logout', { token: won[0].data.access_token })
  expect((await call('/api/v1/user/info', { token: won[0].data.access_token })).code).toBe(401)
  // Logging out deletes the whole session, so the refresh token, though not yet expired, ends with
  // it.
  expect((await call('/api/v1/user/refreshToken', { body: won[0].data })).code).toBe(402)
})

test('guessing a password gets slower, also for many guesses at once', async () => {
  const { call, signUp } = startApp()
  await signUp('guessed1')
  const login = (password: string) => call('/api/v1/user/login', { body: { account: 'guessed1', password } })
  const guesses = await Promise.all(Array.from({ length: 12 }, (_, i) => login(`wrong-${i}`)))
  // Five of the twelve guesses are answered as wrong passwords. After that even the right one gets
  // 405, until the clock has moved 31 seconds.
  expect(guesses.filter(({ code }) => code === 403)).toHaveLength(5)
  expect((await login('secret-1')).code).toBe(405)
  vi.setSystemTime(Date.now() + 31_000)
  expect((await login('secret-1')).code).toBe(200)
})

test('the sample code signs in a guest of its own each time', async () => {
  const { call } = startApp()
  const enter = async () => {
    const { data } = await call<Tokens>('/api/v1/user/wechatLogin', { body: { code: 'sample' } })
    return (await call<{ id: number; is_guest: boolean }>('/api/v1/user/info', { token: data.access_token })).data
  }
  const [one, other] = [await enter(), await enter()]
  expect(one.is_guest).toBe(true)
  expect(one.id).not.toBe(other.id)
  expect((await call('/api/v1/user/wechatLogin', { body: { code: 'real' } })).code).toBe(400)
})
