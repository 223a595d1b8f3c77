/*
 * Exercises request with the HTTP layer, dialogs and pages mocked, while the token store and the
 * storages are real. Each test starts signed in, with the access token "old" and the refresh token
 * "once", and on fake timers that drive the retries and renewals. Beyond retries, addresses and
 * messages, the tests settle what a 401 or 402 leads to: one shared renewal and a repeat, a
 * question about signing in, or nothing when the user has changed.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { modal, toast } from '@/platform/dialogs'
import { send } from '@/platform/http'
import { openPage } from '@/platform/pages'
import { secureStore } from '@/platform/secureStore'
import { storage } from '@/platform/storage'
import { request } from './request'
import { tokenStore } from './tokenStore'

vi.mock('@/platform/http', () => ({ send: vi.fn() }))
vi.mock('@/platform/dialogs', () => ({ modal: vi.fn(), toast: vi.fn() }))
vi.mock('@/platform/pages', () => ({
  openPage: vi.fn(),
  // The path has no leading slash; the stored way back must have one.
  currentPage: () => ({ entry: { path: 'pages/user/user' } }),
}))

type Call = Parameters<typeof send>[0]

const RENEWAL = 'http://localhost/api/v1/user/refreshToken'

/**
 * The HTTP status stays 200 even for refusals: the code that counts is the one in the body.
 */
const reply = (code: number, data: unknown = null, msg = '') => ({
  status: 200,
  headers: {},
  body: { code, msg, data },
})

/** A server that takes only the token "new", and what it was asked for with which token. */
function serve(renewal: () => unknown) {
  const seen: string[] = []
  vi.mocked(send).mockImplementation(async ({ url, headers }: Call) => {
    // Lets calls that start together all get under way before the first of them is answered.
    await Promise.resolve()
    const token = headers?.Authorization
    seen.push(`${url.replace('http://localhost', '')} ${token}`)
    if (url === RENEWAL) return renewal() as ReturnType<typeof reply>
    return token === 'Bearer new' ? reply(200, 'done') : reply(401)
  })
  return seen
}

/**
 * Used directly as send it throws during the call; inside serve the async function turns it into a
 * rejection.
 */
const fail = (message: string) => () => {
  throw new Error(message)
}

beforeEach(async () => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  // By default the user declines the question about signing in.
  vi.mocked(modal).mockResolvedValue(false)
  await tokenStore.replaceTokens({ access_token: 'old', refresh_token: 'once' })
  // Vitest runs a function returned from beforeEach as the clean-up after the test.
  return () => vi.useRealTimers()
})

async function settled<T>(calls: Promise<T>[]): Promise<T[]> {
  // Timers have to run before the results are awaited: a retry waiting on the fake clock would
  // otherwise never come.
  await vi.runAllTimersAsync()
  return Promise.all(calls)
}

test('a read that finds no server is tried three times, a write once', async () => {
  vi.mocked(send).mockImplementation(fail('no connection'))
  const read = request({ url: '/api/read' })
  // The second attempt comes after exactly 300 ms, the third within another 600.
  await vi.advanceTimersByTimeAsync(299)
  expect(send).toHaveBeenCalledTimes(1)
  await vi.advanceTimersByTimeAsync(1)
  expect(send).toHaveBeenCalledTimes(2)
  await vi.advanceTimersByTimeAsync(600)
  expect(send).toHaveBeenCalledTimes(3)
  expect(await read).toMatchObject({ ok: false, code: -1, msg: '网络请求失败', data: null })
  // One message for the whole series, not one for each attempt.
  expect(toast).toHaveBeenCalledOnce()

  vi.mocked(send).mockImplementation(fail('Timeout after 15000 ms'))
  const [write] = await settled([request({ url: '/api/write', method: 'post', silent: true })])
  expect(write.msg).toBe('网络较慢，请重试')
  // Three attempts of the read and one of the write. The message count below stays at one because
  // the write is silent.
  expect(send).toHaveBeenCalledTimes(4)
  expect(toast).toHaveBeenCalledOnce()
})

test.each([
  ['/api/v1/user/info', 'http://localhost/api/v1/user/info', true],
  ['https://other.host/x', 'https://other.host/x', false],
  ['HTTPS://other.host/x', 'HTTPS://other.host/x', false],
  ['@other.host/x', 'http://localhost@other.host/x', false],
  ['.other.host/x', 'http://localhost.other.host/x', false],
])('%s gets the token: %s %s', async (url, address, getsToken) => {
  vi.mocked(send).mockResolvedValue(reply(401))
  await request({ url, silent: true, headers: { 'Content-Type': 'text/plain' } })
  const [call] = vi.mocked(send).mock.lastCall as [Call]
  expect(call.url).toBe(address)
  expect(call.headers).toEqual({
    'Content-Type': 'text/plain',
    'Client-Channel': 'mobile',
    ...(getsToken && { Authorization: 'Bearer old', 'Client-Type': 'web' }),
  })
})

// The last column is the message shown: 403 and 500 are told to the user, the others only
// returned. A page instead of JSON has no code of its own, while a failed HTTP status serves as
// the code.
test.each([
  [reply(403, 7, '余额不足'), { code: 403, msg: '余额不足', data: 7 }, '余额不足'],
  [reply(500), { code: 500, msg: '服务器异常' }, '服务器异常'],
  [reply(400, null, '没有结果'), { code: 400, msg: '没有结果' }, null],
  [reply(999), { code: 999, msg: '未知错误' }, null],
  [{ status: 200, headers: {}, body: '<html>' }, { code: undefined, msg: '未知错误' }, null],
  [{ status: 502, headers: {}, body: 'Bad gateway' }, { code: 502, msg: '网络异常', data: null }, null],
])('%j is told as it is', async (answer, result, shown) => {
  vi.mocked(send).mockResolvedValue(answer)
  expect(await request({ url: '/api/x' })).toMatchObject({ ok: false, ...result })
  expect(vi.mocked(toast).mock.lastCall?.[0] ?? null).toBe(shown)

  // Cleared so that the silent repeat is judged by itself; its result must be the same.
  vi.mocked(toast).mockClear()
  expect(await request({ url: '/api/x', silent: true })).toMatchObject({ ok: false, ...result })
  expect(toast).not.toHaveBeenCalled()
})

test('calls refused together share one renewal, and each is sent again with the new token', async () => {
  // The renewal is listed with the token "undefined" because it is sent without an Authorization
  // header. It stands between the three refusals and the three repeats.
  const seen = serve(() => reply(200, { access_token: 'new' }))
  const results = await settled(['/a', '/b', '/c'].map((url) => request({ url })))
  expect(results.map(({ data }) => data)).toEqual(['done', 'done', 'done'])
  expect(seen).toEqual([
    ...['/a', '/b', '/c'].map((url) => `${url} Bearer old`),
    '/api/v1/user/refreshToken undefined',
    ...['/a', '/b', '/c'].map((url) => `${url} Bearer new`),
  ])
  // The renewal brought no new refresh token, so the old one has to stay.
  expect(tokenStore.getRefreshToken()).toBe('once')
})

// Only a clear answer, a refusal or a success without a token, ends the sign-in. Where the
// server's decision is unknown, the calls fail with -1 and the tokens stay, so that a later call
// can try again.
test.each([
  ['refused', () => reply(402), { code: 401, msg: '' }, false],
  ['answered without a token', () => reply(200, {}), { code: 401, msg: '' }, false],
  ['not answered', fail('no connection'), { code: -1, msg: '网络请求失败' }, true],
  ['lost at a gateway', () => ({ status: 502, headers: {}, body: '' }), { code: -1, msg: '网络请求失败' }, true],
  ["answered by a hotel's login page", () => ({ status: 200, headers: {}, body: '<html>' }), { code: -1 }, true],
  ['met by a fault of the server', () => reply(500), { code: -1 }, true],
])('a renewal that is %s', async (_, renewal, result, staysSignedIn) => {
  serve(renewal)
  const [first, second] = await settled([request({ url: '/a' }), request({ url: '/b' })])
  expect(first).toMatchObject({ ok: false, ...result })
  expect(second).toMatchObject({ ok: false, ...result })
  expect(tokenStore.getAccessToken()).toBe(staysSignedIn ? 'old' : '')
  expect(modal).toHaveBeenCalledTimes(staysSignedIn ? 0 : 1)
  // Empty after either outcome, so that the next refusal can start a renewal of its own.
  expect(tokenStore.refreshPromise).toBeNull()
})

test('a token that another window has just used is no reason to sign out', async () => {
  serve(() => reply(402))
  const call = request({ url: '/a' })
  await vi.advanceTimersByTimeAsync(100)
  // The tokens change while the refused renewal is still being dealt with. The store has to be
  // looked at again before signing out, and the call repeated with what is found there.
  await tokenStore.saveTokens('new', 'next')
  expect((await settled([call]))[0].data).toBe('done')
  expect(modal).not.toHaveBeenCalled()
})

test('a call refused again with its new token asks for a login instead of another renewal', async () => {
  vi.mocked(send).mockImplementation(async ({ url }) =>
    url === RENEWAL ? reply(200, { access_token: 'new' }) : reply(401),
  )
  expect((await settled([request({ url: '/a' })]))[0]).toMatchObject({ ok: false, code: 401, msg: '' })
  // The refused call, the renewal and one repeat; a second renewal here could go on without end.
  expect(send).toHaveBeenCalledTimes(3)
  expect(modal).toHaveBeenCalledOnce()
})

test('several calls without a sign-in ask one question, and the login knows the way back', async () => {
  await tokenStore.clearTokens()
  vi.mocked(send).mockResolvedValue(reply(402, null, 'the words of the server'))
  let answer = (_: boolean) => {}
  // Keeps the question open until the test answers it, so that further calls meet it unanswered.
  vi.mocked(modal).mockReturnValue(new Promise((done) => (answer = done)))
  const results = await settled([request({ url: '/a' }), request({ url: '/b' })])
  // The fixed text replaces the server's own words.
  expect(results.map(({ msg }) => msg)).toEqual(['登录已过期', '登录已过期'])
  await request({ url: '/c' })
  expect(modal).toHaveBeenCalledOnce()
  answer(true)
  await vi.runAllTimersAsync()
  expect(openPage).toHaveBeenCalledExactlyOnceWith('/pages/login/login')
  expect(storage.get('redirect_after_login')).toBe('/pages/user/user')

  // Once the question has been answered, a later call may ask again.
  vi.mocked(modal).mockResolvedValue(false)
  await request({ url: '/d' })
  expect(modal).toHaveBeenCalledTimes(2)
})

test.each([401, 402])(
  'a late %i for the user before neither signs the new one out nor acts in his name',
  async (code) => {
    let answer = (_: ReturnType<typeof reply>) => {}
    vi.mocked(send).mockReturnValue(new Promise((done) => (answer = done)))
    const call = request({ url: '/save', method: 'post' })
    // The user changes while the reply is still held back, so the refusal belongs to a token no
    // longer in use.
    await tokenStore.replaceTokens({ access_token: 'of the next user' })
    answer(reply(code))
    expect(await call).toMatchObject({ ok: false, code })
    // Neither a renewal nor a repeat: sent again, the write would be saved in the next user's
    // name.
    expect(send).toHaveBeenCalledOnce()
    expect(modal).not.toHaveBeenCalled()
    expect(tokenStore.getAccessToken()).toBe('of the next user')
    expect(secureStore.get('user_refresh_token')).toBe('')
  },
)
