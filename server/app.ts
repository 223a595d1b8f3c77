/*
 * Puts the whole server together: one data folder is opened and shared by accounts, uploads and
 * catalogue, which are then handed to the areas that need them. Hono runs handlers in the order
 * they are added, so the order here is part of the behaviour. A request passes compression,
 * cross-origin headers and the size limit, then the areas, then the refusals for unknown calls,
 * and last the public folder and `front`.
 */
import { fileURLToPath } from 'node:url'
import { type Context, Hono, type MiddlewareHandler } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { compress } from 'hono/compress'
import { cors } from 'hono/cors'
import type { Settings } from '../src/platform/settings.ts'
import { openAccounts } from './accounts.ts'
import { addresses } from './addresses.ts'
import { announcementsArea } from './areas/announcements.ts'
import { backupArea } from './areas/backup.ts'
import { bookmarkSharesArea } from './areas/bookmarkShares.ts'
import { deploymentArea } from './areas/deployment.ts'
import { fileStore, fileTickets } from './areas/files.ts'
import { fontsArea } from './areas/fonts.ts'
import { picturesArea } from './areas/pictures.ts'
import { statisticsArea } from './areas/statistics.ts'
import { directoriesArea, toolsArea } from './areas/tools.ts'
import { userArea } from './areas/user.ts'
import { openCatalogue } from './catalogue.ts'
import { openData } from './data.ts'
import { ok, refuse } from './replies.ts'
import { notModified, serveFolder } from './staticFiles.ts'
import { openUploads } from './uploads.ts'

export interface AppOptions {
  dataDir: string
  settings?: Partial<Settings>
  /** Answers what is no address of ours: the app's own files. */
  front?: MiddlewareHandler
}

/**
 * Found from this module's own place, so the server may be started in any working directory.
 */
const PUBLIC = fileURLToPath(new URL('public', import.meta.url))

/** Files have limits of their own. */
const LONGEST_REQUEST = 10 * 2 ** 20

export function createApp({ dataDir, settings = {}, front }: AppOptions) {
  const data = openData(dataDir)
  const accounts = openAccounts(data)
  const uploads = openUploads(data)
  // Without `API_BASE_URL`, full addresses take the origin of the request being answered.
  const address = addresses(settings.API_BASE_URL)
  const catalogue = openCatalogue(data, address)

  const app = new Hono()
  app.use(compress(), notModified)
  // Tokens travel in a header, never in a cookie, so the app may also call from another origin.
  for (const area of ['/api/*', '/tool/*', '/files/*', '/fonts/*', '/web/*']) app.use(area, cors())
  const tooLarge = (c: Context) => refuse(c, 403, '内容过大')
  // Added before the areas, or their handlers would answer without it. A body over 10,485,760
  // bytes gets the 403 of `tooLarge`.
  for (const area of ['/api/*', '/tool/*']) app.use(area, bodyLimit({ maxSize: LONGEST_REQUEST, onError: tooLarge }))

  // All of `settings` goes to whoever asks, so nothing private may be put there. With `no-cache`
  // browsers ask again before using a stored copy, and changed settings arrive at the next load.
  app.get('/settings.js', (c) =>
    c.body(`globalThis.appSettings = ${JSON.stringify(settings)}\n`, 200, {
      'Content-Type': 'text/javascript; charset=utf-8',
      'Cache-Control': 'no-cache',
    }),
  )
  app.route('/api/v1/user', userArea(accounts))
  app.route('/api/v1/file', fileTickets(accounts, uploads, address))
  app.route('/api/v1/backup', backupArea(accounts, uploads, address))
  app.route('/api/v1/tool', toolsArea(catalogue, accounts))
  app.route('/api/v1/announcement', announcementsArea())
  app.route('/api/v1/statistics', statisticsArea(data))
  app.route('/api/v1', deploymentArea(data))
  // Nothing sends notifications yet.
  app.get('/api/v1/notification/unreadCount', (c) => ok(c, { count: 0 }))
  app.route('/tool', directoriesArea(catalogue))
  app.route('/tool/font', fontsArea(address))
  app.route('/tool/bookmark-share', bookmarkSharesArea())
  app.route('/web/pictures', picturesArea())
  app.route('/files', fileStore(uploads, address))

  // `/readme/guide-iOS.html` leads to `/readme/guide.html`, so both names share one document.
  app.get('/readme/:document{.+-iOS\\.html}', (c) => c.redirect(c.req.path.replace('-iOS', '')))

  // These two must follow every area: they catch the calls none of them answered, which would
  // otherwise fall through to the files below.
  app.all('/api/*', (c) => refuse(c, 404, '服务器暂不支持该功能'))
  app.all('/tool/*', (c) => refuse(c, 404, '服务器暂不支持该功能'))
  app.use(serveFolder(PUBLIC))
  if (front) app.use(front)

  // The log gets the error itself, the caller only a general message.
  app.onError((error, c) => {
    console.error(`${c.req.method} ${c.req.path}`, error)
    return refuse(c, 500, '服务器出错了，请稍后再试')
  })
  return app
}
