import { settings } from '@/platform/settings'

type Handler = 'toast' | 'alert' | 'relogin' | 'refresh'

/** What the server's codes mean: a text for replies that bring none, and what the client does about it. */
const CODE_MAP: Record<number, { tip: string; handler?: Handler }> = {
  200: { tip: '' },
  400: { tip: '静默通知' },
  401: { tip: 'Token失效', handler: 'refresh' },
  402: { tip: '登录已过期', handler: 'relogin' },
  403: { tip: '弹窗显示', handler: 'toast' },
  404: { tip: '对话框提示', handler: 'alert' },
  405: { tip: '请求太频繁', handler: 'toast' },
  500: { tip: '服务器异常', handler: 'toast' },
}

export const CONFIG = {
  API_BASE_URL: settings.API_BASE_URL,
  OSS_BASE_URL: settings.OSS_BASE_URL,
  TIMEOUT: 15000,
  RETRY: 2,
  DEFAULT_HEADERS: { 'Content-Type': 'application/json', 'Client-Channel': 'mobile' },
  CODE_MAP,
}
