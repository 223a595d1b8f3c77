import type { HttpBindings } from '@hono/node-server'
import type { Context } from 'hono'

/** The members of the JSON body; none when the body is something else. */
export async function members(c: Context): Promise<Record<string, unknown>> {
  try {
    const body: unknown = await c.req.json()
    return body && typeof body === 'object' ? (body as Record<string, unknown>) : {}
  } catch {
    return {}
  }
}

export const text = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value) : '')

export const callerAddress = (c: Context) =>
  (c.env as Partial<HttpBindings> | undefined)?.incoming?.socket.remoteAddress ?? ''

const wholeNumber = (value: string | undefined, otherwise: number) => {
  const number = Math.floor(Number(value))
  return number >= 1 ? number : otherwise
}

/** One page of a list, by the caller's `page` and the member that names its size. */
export function pageOf<T>(c: Context, list: T[], sizeMember: 'limit' | 'pageSize' | 'page_size') {
  const page = wholeNumber(c.req.query('page'), 1)
  const size = Math.min(wholeNumber(c.req.query(sizeMember), 20), 100)
  return {
    list: list.slice((page - 1) * size, page * size),
    total: list.length,
    pages: Math.ceil(list.length / size),
  }
}
