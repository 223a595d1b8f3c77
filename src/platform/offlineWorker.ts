/**
 * The service worker: keeps the built app in the browser and answers from there. Files under /assets/ are named after
 * their content, so those of several builds lie side by side, and a window of an older build still finds its own.
 */
interface LastingEvent extends Event {
  waitUntil(work: Promise<unknown>): void
}
interface RequestEvent extends Event {
  request: Request
  respondWith(response: Promise<Response>): void
}
interface Scope {
  addEventListener(type: 'install', heard: (event: LastingEvent) => void): void
  addEventListener(type: 'fetch', heard: (event: RequestEvent) => void): void
  addEventListener(type: 'message', heard: (event: LastingEvent & MessageEvent<string>) => void): void
  skipWaiting(): Promise<void>
  clients: { matchAll(filter: { includeUncontrolled: boolean }): Promise<unknown[]> }
  registration: ServiceWorkerRegistration
}
const scope = globalThis as unknown as Scope

/** The build writes the paths of its files above this code. */
declare const BUILD: {
  /** What the app's first page needs. */
  shell: string[]
  /** All other files that are named after their content. */
  later: string[]
  /** Files whose content may change under the same name; "/" comes last. */
  plain: string[]
}
const { shell, later, plain } = BUILD
const SETTINGS = '/settings.js'

const opening = caches.open('app')

async function keep(path: string, cache?: RequestCache) {
  const response = await fetch(path, { cache, priority: 'low' })
  if (!response.ok) throw new Error(`${response.status} ${path}`)
  await (await opening).put(path, response)
}

async function keepMissing(paths: string[]) {
  for (const path of paths) if (!(await (await opening).match(path))) await keep(path)
}

/** A first visit is ready with the shell; a new build takes over only once it is here whole. */
async function install() {
  const isUpdate = await (await opening).match('/')
  await keepMissing(isUpdate ? [...shell, ...later] : shell)
  for (const path of plain) await keep(path, 'no-cache')
  await scope.skipWaiting()
}

/** `entry` tells the build of the window that has just opened; older files may go once no older window is left. */
async function complete(entry: string) {
  await keepMissing([...shell, ...later])
  const cache = await opening
  const kept = await cache.keys()
  const windows = await scope.clients.matchAll({ includeUncontrolled: true })
  // A newer build that is just being fetched has files here too.
  if (windows.length > 1 || !shell.includes(entry) || scope.registration.installing) return
  const current = new Set([...shell, ...later, ...plain])
  for (const request of kept) if (!current.has(new URL(request.url).pathname)) await cache.delete(request)
}

const fromCache = async (path: string, request: Request) => (await (await opening).match(path)) ?? fetch(request)

/** The deployment's settings may change without a build, but a slow network must not hold up the start. */
async function newestSettings() {
  const fetched = await fetch(SETTINGS, { cache: 'no-cache', signal: AbortSignal.timeout(1500) }).catch(() => null)
  const cache = await opening
  if (!fetched?.ok) return (await cache.match(SETTINGS)) ?? Response.error()
  await cache.put(SETTINGS, fetched.clone())
  return fetched
}

scope.addEventListener('install', (event) => event.waitUntil(install()))
scope.addEventListener('message', (event) => event.waitUntil(complete(event.data)))
scope.addEventListener('fetch', (event) => {
  const { origin, pathname } = new URL(event.request.url)
  if (origin !== location.origin || event.request.method !== 'GET') return
  if (pathname === SETTINGS) event.respondWith(newestSettings())
  else if (pathname.startsWith('/assets/') || plain.includes(pathname)) {
    event.respondWith(fromCache(pathname, event.request))
  }
})
