import { modal } from '@/platform/dialogs'
import { send } from '@/platform/http'
import { currentPage, openPage } from '@/platform/pages'
import { secureStore } from '@/platform/secureStore'
import { storage } from '@/platform/storage'
import { type ApiReply, readReply } from './apiReply'
import { CONFIG } from './config'
import { sleep } from './utils/timing'

const ACCESS = 'user_access_token'
const REFRESH = 'user_refresh_token'
const LOGIN_PAGE = 'pages/login/login'

export interface TokenPair {
  access_token: string
  refresh_token?: string
}

export type Renewal = 'renewed' | 'refused' | 'unanswered'

let asking = false

/** Answers false when the user is at the login already. */
function signOutHere(): boolean {
  void tokenStore.clearTokens()
  const path = currentPage()?.entry.path
  if (!path || path === LOGIN_PAGE) return false
  void storage.set('redirect_after_login', `/${path}`)
  return true
}

export const tokenStore = {
  /** Grows with every login and sign-out: a reply asked for under another number is not for the present user. */
  session: 0,

  /** The renewal under way, shared by all who wait for a token. */
  refreshPromise: null as Promise<Renewal> | null,

  getAccessToken: () => secureStore.get(ACCESS),

  getRefreshToken: () => secureStore.get(REFRESH),

  /** After a renewal, which may leave the refresh token as it was. */
  async saveTokens(accessToken: string, refreshToken?: string): Promise<void> {
    await Promise.all([secureStore.set(ACCESS, accessToken), refreshToken && secureStore.set(REFRESH, refreshToken)])
  },

  /** After a login: no token of the user before may stay, or the next renewal brings him back. */
  async replaceTokens({ access_token, refresh_token }: TokenPair): Promise<void> {
    const cleared = tokenStore.clearTokens()
    await Promise.all([cleared, tokenStore.saveTokens(access_token, refresh_token)])
  },

  async clearTokens(): Promise<void> {
    tokenStore.session++
    await Promise.all([secureStore.remove(ACCESS), secureStore.remove(REFRESH)])
  },

  /** Signs out and asks the user to sign in again: one question, however many calls want it. */
  async promptLogin(): Promise<void> {
    if (!signOutHere() || asking) return
    asking = true
    const agreed = await modal({
      title: '需要登录',
      content: '该功能需要登录账号，是否前往登录？',
      confirmText: '去登录',
      cancelText: '取消',
    })
    asking = false
    if (agreed) await openPage(`/${LOGIN_PAGE}`)
  },

  async redirectToLogin(): Promise<void> {
    if (signOutHere()) await openPage(`/${LOGIN_PAGE}`)
  },
}

/** Too many requests, a fault of the server: neither says anything about the token. */
const UNDECIDED = [405, 500]

async function askForTokens(refresh_token: string): Promise<ApiReply | null> {
  try {
    const { status, body } = await send({
      url: `${CONFIG.API_BASE_URL}/api/v1/user/refreshToken`,
      method: 'POST',
      headers: CONFIG.DEFAULT_HEADERS,
      body: { refresh_token },
    })
    const reply = readReply(body)
    return status === 200 && reply.code && !UNDECIDED.includes(reply.code) ? reply : null
  } catch {
    return null
  }
}

async function renewTokens(): Promise<Renewal> {
  const { session } = tokenStore
  const refreshToken = tokenStore.getRefreshToken()
  const reply = refreshToken ? await askForTokens(refreshToken) : { code: 401 }
  // A refresh token serves once: another window may have just used it, and its news takes a moment to get here.
  if (reply && reply.code !== 200) await sleep(500)
  if (session !== tokenStore.session) return 'refused'
  if (!reply) return 'unanswered'

  const tokens = reply.code === 200 ? (reply.data as TokenPair | undefined) : undefined
  if (tokens?.access_token) await tokenStore.saveTokens(tokens.access_token, tokens.refresh_token)
  else if (tokenStore.getRefreshToken() === refreshToken) {
    void tokenStore.promptLogin()
    return 'refused'
  }
  return 'renewed'
}

/** Only a refusal by the server signs the user out; without an answer he stays signed in. */
export function refreshAccessToken(): Promise<Renewal> {
  tokenStore.refreshPromise ??= renewTokens().finally(() => {
    tokenStore.refreshPromise = null
  })
  return tokenStore.refreshPromise
}
