/*
 * Starts the app on a Node http or https server and resolves, once the port is bound, to its URL
 * and a `close` function. Pages come from a built folder or from a Vite dev server that shares the
 * same port. The server therefore has to exist before Vite, which hangs its hot-update socket on
 * it.
 */
import { createServer as createHttp } from 'node:http'
import { createServer as createHttps } from 'node:https'
import type { AddressInfo } from 'node:net'
import { createAdaptorServer, type HttpBindings } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import type { Context } from 'hono'
import { type AppOptions, createApp } from './app.ts'
import { serveFolder } from './staticFiles.ts'

export interface ListenOptions extends Omit<AppOptions, 'front'> {
  /** The folder of the built app; without one Vite serves the sources, with hot updates. */
  built?: string
  host?: string
  /** 0 takes any free port. */
  port?: number
  /** Given, the server speaks https. */
  tls?: { key: string; cert: string }
}

export async function listen({ built, host = 'localhost', port = 0, tls, ...options }: ListenOptions) {
  let front = built ? serveFolder(built) : undefined
  // `front` is read again at each request, because the Vite handler is assigned only after the app
  // has been created.
  const app = createApp({ ...options, front: (c, next) => (front ? front(c, next) : next()) })
  const server = createAdaptorServer({
    fetch: app.fetch,
    ...(tls ? { createServer: createHttps, serverOptions: tls } : { createServer: createHttp }),
  })

  const vite = built
    ? null
    : await (await import('vite')).createServer({
        appType: 'spa',
        server: { middlewareMode: true, hmr: { server: server as never } },
      })
  if (vite)
    front = async (c: Context<{ Bindings: HttpBindings }>) => {
      // Vite writes to the raw Node response, so the returned marker keeps Hono from sending a
      // second one.
      vite.middlewares(c.env.incoming, c.env.outgoing)
      return RESPONSE_ALREADY_SENT
    }

  // A port that can't be bound arrives as an `error` event, which here rejects the promise.
  await new Promise<void>((ready, fail) => {
    server.once('error', fail)
    server.listen(port, host, ready)
  })
  return {
    url: `${tls ? 'https' : 'http'}://${host}:${(server.address() as AddressInfo).port}`,
    async close() {
      await vite?.close()
      await new Promise((closed) => {
        server.close(closed)
        // `server.close` waits for open connections, so kept-alive ones are cut to let it finish.
        if ('closeAllConnections' in server) server.closeAllConnections()
      })
    },
  }
}
