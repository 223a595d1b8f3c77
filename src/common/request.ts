import { type HttpReply, send } from '@/platform/http'
import { settings } from '@/platform/settings'
import { readReply } from './apiReply'
import { CONFIG } from './config'
import { showTip } from './tip'
import { refreshAccessToken, tokenStore } from './tokenStore'
import { isURL } from './utils/address'
import { sleep } from './utils/timing'

export interface RequestOptions {
  /** A path of the API, or any absolute web address. */
  url: string
  /** Goes into the query of a GET, else out as JSON. */
  data?: Record<string, unknown>
  method?: string
  headers?: Record<string, string>
  /** Shows nothing and acts on none of the server's codes: the caller only gets the result. */
  silent?: boolean
  /** In milliseconds, for each attempt. */
  timeout?: number
}

export interface ApiFailure {
  ok: false
  /** The server's code or the HTTP status; -1 when no answer came. */
  code?: number
  msg: string
  data: unknown
  raw: unknown
}

export type ApiResult<T = unknown> = { ok: true; code: 200; msg: ''; data: T; raw: HttpReply } | ApiFailure

/** Joined to the API's address, anything else ("@other.host/x") leads to a stranger, who gets no token. */
const API_PATH = /^\/(?![/\\])/

/** Every call to the API goes through here; it never rejects. */
export const request = <T = unknown>(options: RequestOptions): Promise<ApiResult<T>> =>
  sendRequest(options, tokenStore.session)

async function sendRequest<T>(options: RequestOptions, session: number, repeated = false): Promise<ApiResult<T>> {
  const { url, silent } = options
  const address = isURL(url) ? url : CONFIG.API_BASE_URL + url
  const toApi = API_PATH.test(url)

  let raw: HttpReply
  try {
    raw = await sendWithRetries(address, toApi, options)
  } catch (error) {
    return unanswered(/timeout/i.test(String(error)) ? '网络较慢，请重试' : '网络请求失败', error, silent)
  }
  if (raw.status !== 200) return { ok: false, code: raw.status, msg: '网络异常', data: null, raw }
  if (!toApi) return { ok: true, code: 200, msg: '', data: raw.body as T, raw }

  const { code, msg, data } = readReply(raw.body)
  if (code === 200) return { ok: true, code, msg: '', data: data as T, raw }

  const { tip, handler } = CONFIG.CODE_MAP[code ?? -1] ?? { tip: '未知错误' }
  const failure: ApiFailure = { ok: false, code, msg: msg || tip, data, raw }
  if (silent || !handler) return failure
  if (handler === 'toast' || handler === 'alert') {
    showTip(failure.msg)
    return failure
  }

  const isPresentUser = session === tokenStore.session
  if (handler === 'refresh' && isPresentUser && !repeated) {
    const renewal = await refreshAccessToken()
    if (renewal === 'unanswered') return unanswered('网络请求失败', raw)
    if (renewal === 'renewed') {
      const headers = { ...options.headers, Authorization: `Bearer ${tokenStore.getAccessToken()}` }
      return sendRequest({ ...options, headers }, session, true)
    }
  } else if (isPresentUser) void tokenStore.promptLogin()
  return { ...failure, msg: handler === 'relogin' ? tip : '' }
}

function unanswered(msg: string, raw: unknown, silent = false): ApiFailure {
  if (!silent) showTip(msg)
  return { ok: false, code: -1, msg, data: null, raw }
}

async function sendWithRetries(address: string, toApi: boolean, options: RequestOptions): Promise<HttpReply> {
  const method = (options.method ?? 'get').toUpperCase()
  const retries = ['GET', 'HEAD', 'OPTIONS'].includes(method) ? CONFIG.RETRY : 0
  const call = {
    url: address,
    method,
    headers: { ...CONFIG.DEFAULT_HEADERS, ...(toApi && ownHeaders()), ...options.headers },
    body: options.data ?? {},
    timeout: options.timeout || CONFIG.TIMEOUT,
  }
  for (let attempt = 0; ; attempt++) {
    try {
      return await send(call)
    } catch (error) {
      if (attempt === retries) throw error
      await sleep(300 * 2 ** attempt)
    }
  }
}

function ownHeaders(): Record<string, string> {
  const token = tokenStore.getAccessToken()
  return { ...(token && { Authorization: `Bearer ${token}` }), 'Client-Type': settings.PLATFORM }
}
