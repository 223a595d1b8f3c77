import { Hono } from 'hono'
import { matches } from '../catalogue.ts'
import { ok } from '../replies.ts'
import { pageOf } from '../requests.ts'
import seeds from '../seeds/bookmarkShares.json' with { type: 'json' }

type Share = (typeof seeds)[number]

const ORDERS: Record<string, (a: Share, b: Share) => number> = {
  popular: (a, b) => b.views - a.views,
  latest: (a, b) => b.created.localeCompare(a.created),
  mostUsed: (a, b) => b.uses - a.uses,
}

/** Collections of websites that users have shared with everybody. */
export const bookmarkSharesArea = () =>
  new Hono().get('/store', (c) => {
    const shares = seeds
      .filter(({ title, description }) => matches(c.req.query('keyword') ?? '', title, description))
      .sort(ORDERS[c.req.query('sortBy') ?? ''] ?? ORDERS.latest)
    const { list, total, pages } = pageOf(c, shares, 'pageSize')
    return ok(c, {
      list: list.map(({ id, title, description, icon, author, websites, views, uses }) => ({
        id,
        title,
        description,
        icon,
        author: { name: author, logo: '' },
        website_count: websites.length,
        view_count: views,
        use_count: uses,
      })),
      total,
      pages,
    })
  })
