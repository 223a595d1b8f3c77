import { createServer as createHttp } from 'node:http'
import { createServer as createHttps } from 'node:https'
import type { AddressInfo } from 'node:net'
import { getRequestListener } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { compress } from 'hono/compress'
import { createApi } from './app.ts'

export interface ServerOptions {
  /** Everything the server keeps lies in this folder. */
  data: string
  /** The built app; without it Vite serves the sources, with hot updates. */
  site?: string
  host?: string
  /** 0 takes any free one. */
  port?: number
  tls?: { key: string; cert: string }
}

const API_PATH = /^\/(api|tool|files|app_data|ws)\//

/** The API and the app on one port. */
export async function startServer({ data, site, host = 'localhost', port = 0, tls }: ServerOptions) {
  const api = getRequestListener(createApi(data).fetch)
  const server = tls ? createHttps(tls) : createHttp()
  const vite = site
    ? null
    : await (await import('vite')).createServer({ server: { middlewareMode: true, hmr: { server }, host } })
  const app = vite ? vite.middlewares : getRequestListener(serveSite(site as string).fetch)

  server.on('request', (request, response) => (API_PATH.test(request.url ?? '') ? api : app)(request, response))
  await new Promise<void>((listening, failed) => {
    server.once('error', failed).listen(port, host, listening)
  })
  return {
    address: `${tls ? 'https' : 'http'}://${host}:${(server.address() as AddressInfo).port}`,
    async close() {
      await vite?.close()
      server.closeAllConnections()
      await new Promise((closed) => server.close(closed))
    },
  }
}

/** Files under /assets/ carry their content's hash in their names. */
const serveSite = (root: string) =>
  new Hono().use(compress()).use(
    serveStatic({
      root,
      onFound: (path, context) =>
        context.header('Cache-Control', path.includes('/assets/') ? 'max-age=31536000, immutable' : 'no-cache'),
    }),
  )
