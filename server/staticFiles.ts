import { mkdirSync } from 'node:fs'
import { serveStatic } from '@hono/node-server/serve-static'
import { createMiddleware } from 'hono/factory'

/** The built app's scripts and the stored files have names of their own for every content. */
const NEVER_CHANGES = /\/(assets|files)\//

/** Serves a folder's files under an address; what is not there goes on to the next handler. */
export function serveFolder(folder: string, address = '') {
  mkdirSync(folder, { recursive: true })
  return serveStatic({
    root: folder,
    rewriteRequestPath: (path) => path.slice(address.length),
    onFound: (path, c) => {
      c.header('Cache-Control', NEVER_CHANGES.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache')
      c.header('X-Content-Type-Options', 'nosniff')
    },
  })
}

/** A file that the browser still holds is not sent again. */
export const notModified = createMiddleware(async (c, next) => {
  await next()
  const held = c.req.header('If-Modified-Since')
  if (!held || c.res.status !== 200 || held !== c.res.headers.get('Last-Modified')) return
  await c.res.body?.cancel()
  c.res = new Response(null, { status: 304, headers: c.res.headers })
})
