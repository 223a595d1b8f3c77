/*
 * Runs the user store against the real server app, which a stubbed fetch calls directly, so
 * signing in, token refresh and caching are tested together. Dialogs, page changes and the theme
 * are mocked. `online` cuts the connection and `calls` records the paths that reach the server;
 * both are reset before each test. The server's data lives in one temporary folder for the whole
 * run, so each test registers account names of its own.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createPinia, setActivePinia } from 'pinia'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { createApp } from '@/../server/app'
import { request } from '@/common/request'
import { type TokenPair, tokenStore } from '@/common/tokenStore'
import { modal, toast } from '@/platform/dialogs'
import { replacePage } from '@/platform/pages'
import { secureStore } from '@/platform/secureStore'
import { storage } from '@/platform/storage'
import { useUserStore } from './user'

vi.mock('@/platform/dialogs', () => ({ modal: vi.fn(), toast: vi.fn() }))
vi.mock('@/platform/pages', () => ({
  replacePage: vi.fn(),
  currentPage: () => ({ entry: { path: 'pages/my/my' } }),
}))
vi.mock('@/platform/theme', () => ({ applyRootTheme: vi.fn() }))

let dataDir: string
let calls: string[]
let online = true

beforeAll(async () => {
  dataDir = await mkdtemp(join(tmpdir(), 'vexlo-user-'))
  const server = createApp({ dataDir })
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    // A browser's fetch also rejects with a TypeError when the network fails. The throw comes
    // before the path is recorded, so `calls` holds only what reached the server.
    if (!online) throw new TypeError('Failed to fetch')
    calls.push(new URL(url).pathname)
    return server.request(url, init)
  })
})

afterAll(() => rm(dataDir, { recursive: true }))

beforeEach(async () => {
  online = true
  calls = []
  vi.clearAllMocks()
  // A new Pinia gives each test a newly built store; the old one would still hold the previous
  // user.
  setActivePinia(createPinia())
  await tokenStore.clearTokens()
  for (const key of storage.keys()) await storage.remove(key)
})

/**
 * Gets tokens without handing them to the store, so a test decides when the user changes. The
 * reply to the registration is not checked: if it failed, the login after it fails and throws.
 */
async function login(account: string): Promise<TokenPair> {
  const data = { account, password: 'secret-1' }
  await request({ url: '/api/v1/user/register', method: 'post', data, silent: true })
  const reply = await request<TokenPair>({ url: '/api/v1/user/login', method: 'post', data })
  if (!reply.ok) throw new Error(reply.msg)
  return reply.data
}

test('a user signs in, keeps his sign-in when the token expires, and signs out', async () => {
  const store = useUserStore()
  await store.signIn(await login('xiaoming1'))
  expect(store.userInfo.name).toBe('xiaoming1')

  // Only the access token is spoilt; the refresh token stays good, so the sign-in can be renewed.
  await secureStore.set('user_access_token', 'expired')
  calls = []
  await Promise.all([store.getUserInfo(true), store.getUserInfo(true), store.getUserInfo(true)])
  expect(calls.filter((path) => path.endsWith('refreshToken'))).toHaveLength(1)
  // Each of the three calls is refused once and repeated after the shared refresh: 3 + 3 = 6.
  expect(calls.filter((path) => path.endsWith('info'))).toHaveLength(6)
  expect(modal).not.toHaveBeenCalled()

  // Taken before the logout wipes it, to ask the server later whether it still accepts this token.
  const token = tokenStore.getAccessToken()
  await store.logout()
  expect(store.userInfo).toEqual({})
  expect(tokenStore.getAccessToken() + tokenStore.getRefreshToken()).toBe('')
  expect(storage.get('cached_user_info')).toBeUndefined()
  expect(replacePage).toHaveBeenCalledWith('/pages/login/login')
  // The logout does not wait for the server's answer, so the old token may work for a moment
  // longer; the check repeats until it is refused.
  await vi.waitFor(async () => {
    const headers = { Authorization: `Bearer ${token}` }
    expect((await request({ url: '/api/v1/user/info', headers, silent: true })).code).toBe(401)
  })
})

test('signing out needs no server', async () => {
  const store = useUserStore()
  await store.signIn(await login('xiaoming2'))
  online = false
  await store.logout()
  expect(tokenStore.getAccessToken()).toBe('')
  expect(store.userInfo).toEqual({})
  expect(toast).not.toHaveBeenCalled()
})

test('the next user inherits nothing, not even a late reply', async () => {
  const store = useUserStore()
  await store.signIn(await login('first11'))
  const next = await login('second22')
  // Deliberately not awaited: it starts as the first user and is still open while the second signs
  // in.
  const late = store.getUserInfo(true)
  // Without a refresh token of its own, this sign-in also shows that the first user's one is not
  // left behind.
  await store.signIn({ access_token: next.access_token })
  await late
  expect(store.userInfo.account).toBe('second22')
  // Memory and cache are checked apart, because a late reply could overwrite either.
  expect(storage.get<{ account: string }>('cached_user_info')?.account).toBe('second22')
  expect(tokenStore.getRefreshToken()).toBe('')
})

test('a restart shows the user at once and asks the server only for what is old', async () => {
  await useUserStore().signIn(await login('xiaoming3'))
  // Plays a restart: the store's state is gone, while tokens and storage remain.
  setActivePinia(createPinia())
  const store = useUserStore()
  calls = []
  store.hydrateFromCache()
  await store.getUserInfo()
  expect(store.userInfo.account).toBe('xiaoming3')
  expect(calls).toEqual([])

  // Ages the cached user by ten minutes, enough for an unforced call to ask the server again.
  await storage.set('cached_user_info_ts', Date.now() - 10 * 60_000)
  await store.getUserInfo()
  expect(calls).toEqual(['/api/v1/user/info'])
})
