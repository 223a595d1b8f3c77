import type { Context } from 'hono'

/** What the app does with each is decided there: 401 renews the token, 402 asks to sign in, 403 shows the message. */
type Refusal = 400 | 401 | 402 | 403 | 404 | 405 | 500

export const ok = (c: Context, data: unknown = null) => c.json({ code: 200, msg: '', data })

export const refuse = (c: Context, code: Refusal, msg: string) => c.json({ code, msg, data: null })
