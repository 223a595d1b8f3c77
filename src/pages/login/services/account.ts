/*
 * Sends the account actions to the server as POST requests; the action is the last part of the
 * path, and the values travel in the body.
 */
import { request } from '@/common/request'
import type { TokenPair } from '@/common/tokenStore'

const post = <T>(action: string, data: Record<string, string>) =>
  request<T>({ url: `/api/v1/user/${action}`, method: 'post', data })

export const login = (account: string, password: string) => post<TokenPair | null>('login', { account, password })

export const wechatLogin = (code: string) => post<TokenPair | null>('wechatLogin', { code })

export const register = (account: string, password: string) => post('register', { account, password })
