import type { Context } from 'hono'
import { createMiddleware } from 'hono/factory'
import type { Accounts, User } from './accounts.ts'
import { refuse } from './replies.ts'

export interface SignedIn {
  Variables: { user: User }
}

export const bearerToken = (c: Context) => c.req.header('Authorization')?.replace(/^Bearer /, '') ?? ''

/** Only for what needs a user: an open answer takes an expired token for none, as the app would not renew it there. */
export const signedIn = (accounts: Accounts) =>
  createMiddleware<SignedIn>(async (c, next) => {
    const token = bearerToken(c)
    if (!token) return refuse(c, 402, '请先登录')
    const user = await accounts.userOf(token)
    if (!user) return refuse(c, 401, '登录已过期')
    c.set('user', user)
    await next()
  })
