import { fileURLToPath } from 'node:url'
import { Hono, type MiddlewareHandler } from 'hono'
import { compress } from 'hono/compress'
import { cors } from 'hono/cors'
import type { Settings } from '../src/platform/settings.ts'
import { openAccounts } from './accounts.ts'
import { addresses } from './addresses.ts'
import { fileStore, fileTickets } from './areas/files.ts'
import { userArea } from './areas/user.ts'
import { openData } from './data.ts'
import { refuse } from './replies.ts'
import { notModified, serveFolder } from './staticFiles.ts'
import { openUploads } from './uploads.ts'

export interface AppOptions {
  dataDir: string
  settings?: Partial<Settings>
  /** Answers what is no address of ours: the app's own files. */
  front?: MiddlewareHandler
}

const PUBLIC = fileURLToPath(new URL('public', import.meta.url))

export function createApp({ dataDir, settings = {}, front }: AppOptions) {
  const data = openData(dataDir)
  const accounts = openAccounts(data)
  const uploads = openUploads(data)
  const address = addresses(settings.API_BASE_URL)

  const app = new Hono()
  app.use(compress(), notModified)
  // Tokens travel in a header, never in a cookie, so the app may also call from another origin.
  for (const area of ['/api/*', '/tool/*', '/files/*', '/fonts/*']) app.use(area, cors())

  app.get('/settings.js', (c) =>
    c.body(`globalThis.appSettings = ${JSON.stringify(settings)}\n`, 200, {
      'Content-Type': 'text/javascript; charset=utf-8',
      'Cache-Control': 'no-cache',
    }),
  )
  app.route('/api/v1/user', userArea(accounts))
  app.route('/api/v1/file', fileTickets(accounts, uploads, address))
  app.route('/files', fileStore(uploads, address))

  app.all('/api/*', (c) => refuse(c, 404, '服务器暂不支持该功能'))
  app.all('/tool/*', (c) => refuse(c, 404, '服务器暂不支持该功能'))
  app.use(serveFolder(PUBLIC))
  if (front) app.use(front)

  app.onError((error, c) => {
    console.error(`${c.req.method} ${c.req.path}`, error)
    return refuse(c, 500, '服务器出错了，请稍后再试')
  })
  return app
}
