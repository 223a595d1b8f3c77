import { mkdir, mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import {
  type Browser,
  type BrowserContext,
  type BrowserContextOptions,
  chromium,
  type Locator,
  type Page,
} from 'playwright-core'
import { afterAll, beforeAll, inject, onTestFinished, type TestContext } from 'vitest'
import { listen } from '../server/listen.ts'

const SCREENSHOTS = '.cache/failures'

let browser: Browser
let dataDir: string
let server: ReturnType<typeof listen> | undefined

beforeAll(async () => {
  dataDir = await mkdtemp(join(tmpdir(), 'vexlo-data-'))
  browser = await chromium.launch({ executablePath: inject('chromium') })
})

afterAll(async () => {
  await browser?.close()
  await (await server)?.close()
  await rm(dataDir, { recursive: true })
})

async function ownServer() {
  const site = inject('site')
  if (!site) throw new Error('The app cannot be built; the reason stands at the top of this run.')
  server ??= listen({ dataDir, built: site })
  return (await server).url
}

interface Options {
  /** A page with its query: "/pages/login/login?from=my". Without one the app starts on its first tab. */
  path?: string
  /** The deployment's own values, such as { PLATFORM: 'android' }. */
  settings?: Record<string, string>
  /** Lets the app keep itself for use without a network. */
  offline?: boolean
  /** Another server than the file's own. */
  address?: string
  /** The folder of a browser of its own, which keeps there what the app stores. Without one it stays in memory. */
  profile?: string
}

/**
 * Opens the built app on a phone of its own, with empty storage, closed when the test ends. The file's tests share
 * one API server at `address`. More windows: `page.context().newPage()`; no network: `page.context().setOffline(true)`.
 */
export async function openApp({ path = '', address, ...options }: Options = {}) {
  address ??= await ownServer()
  const page = await openPhone(address, options)
  // The letter of a first launch closes as soon as it is in a test's way.
  await page.addLocatorHandler(page.getByText('致相遇的你'), () => page.getByRole('button', { name: '我知道了' }).tap())
  await page.goto(`${address}/${path && `#${path}`}`)
  return { page, address }
}

/**
 * Opens an address of the sources: a component's demo ("/gallery/#/vx-icon") or any page that stands in the project.
 * Modules can be tried there: `page.evaluate(async () => (await import('@/platform/files')).pickFiles())`.
 */
export async function openSource(path: string, options: { dark?: boolean } = {}) {
  const address = inject('sources')
  const page = await openPhone(address, options)
  // The name that `import()` has in a test once Vitest has read it.
  await page.addInitScript('globalThis.__vite_ssr_dynamic_import__ = (path) => import(path)')
  await page.goto(new URL(path, address).href)
  return page
}

async function openPhone(
  address: string,
  { dark, settings, offline, profile }: Options & { dark?: boolean },
): Promise<Page> {
  const { origin } = new URL(address)
  const options: BrowserContextOptions = {
    viewport: { width: 375, height: 812 },
    deviceScaleFactor: 2,
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    serviceWorkers: offline ? 'allow' : 'block',
  }
  const origins = dark ? [{ origin, localStorage: [{ name: 'theme', value: 'app-theme-dark' }] }] : []
  const phone = profile
    ? await chromium.launchPersistentContext(profile, { ...options, executablePath: inject('chromium') })
    : await browser.newContext({ ...options, storageState: { cookies: [], origins } })
  phone.setDefaultTimeout(20_000)
  if (settings) {
    const body = `globalThis.appSettings = ${JSON.stringify(settings)}`
    await phone.route('**/settings.js', (route) => route.fulfill({ contentType: 'text/javascript', body }))
  }
  watchFor(phone)
  return phone.pages()[0] ?? phone.newPage()
}

/** An error on any page fails the test; a failed test leaves a picture of what stood there. */
function watchFor(phone: BrowserContext) {
  const errors: string[] = []
  phone.on('weberror', (error) => errors.push(error.error().stack || error.error().message))
  phone.on('console', (message) => {
    if (message.text().includes('Content Security Policy')) errors.push(message.text())
  })
  onTestFinished(async ({ task }) => {
    if (errors.length || task.result?.state === 'fail') await takePictures(phone, task)
    await phone.close()
    if (errors.length) throw new Error(`Errors on the page:\n${errors.join('\n')}`)
  })
}

async function takePictures(phone: BrowserContext, { file, name }: TestContext['task']) {
  await mkdir(SCREENSHOTS, { recursive: true })
  for (const [index, page] of phone.pages().entries()) {
    const path = join(SCREENSHOTS, `${file.name} ${name} ${index + 1}.png`.replaceAll('/', '-'))
    await page.screenshot({ path }).then(
      () => console.error(`How ${page.url()} looked: ${path}`),
      () => {},
    )
  }
}

/** The button with just this name; of several, the one that was drawn last. */
export const button = (place: Page | Locator, name: string) => place.getByRole('button', { name, exact: true }).last()

/** For a page of the sources: lets the database refuse a kind of write ("INSERT ON a_table"), or none any more. */
export const refuseWrites = (page: Page, write?: string) =>
  page.evaluate(async (write) => {
    const { localDb } = await import('@/database')
    const refusal = `CREATE TRIGGER refusal BEFORE ${write} BEGIN SELECT RAISE(ABORT, 'disk full'); END`
    await localDb.execute(write ? refusal : 'DROP TRIGGER refusal')
  }, write)
