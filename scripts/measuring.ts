import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type Locator, type Page } from 'playwright-core'
import { listen } from '../server/listen.ts'
import { buildIfChanged } from './build.ts'
import { findChromium } from './chromium.ts'

export const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]

/** One line of the report. */
export function tell(what: string, value: number, unit: string, limit: number) {
  const verdict = value <= limit ? 'good' : 'TOO MUCH'
  const amount = value.toFixed(value < 10 ? 2 : 0).padStart(8)
  console.log(`${what.padEnd(64)}${amount} ${unit.padEnd(3)} at most ${String(limit).padEnd(6)}${verdict}`)
}

/** From a tap on `target` until the first frame with what `selector` names has been drawn, in milliseconds. */
export async function tapToFrame(target: Locator, selector: string) {
  const watch = await target.page().evaluateHandle((selector) => {
    const drawn = new Promise<number>((done) => {
      const look = (tapped: number) =>
        requestAnimationFrame(() => {
          if (document.querySelector(selector)) setTimeout(() => done(performance.now() - tapped))
          else look(tapped)
        })
      addEventListener('click', ({ timeStamp }) => look(timeStamp), { capture: true, once: true })
    })
    return { drawn }
  }, selector)
  await target.tap()
  return watch.evaluate(({ drawn }) => drawn)
}

type Work = (address: string, openPhone: () => Promise<Page>) => Promise<void>

/** Runs `work` with the built app's address and a way to open phones: a processor slowed four times, fast mobile network. */
export async function withSlowPhones(work: Work, built = 'dist', ...buildOptions: string[]) {
  buildIfChanged(built, ...buildOptions)
  const dataDir = mkdtempSync(join(tmpdir(), 'vexlo-bench-'))
  const server = await listen({ dataDir, built })
  const browser = await chromium.launch({ executablePath: findChromium() })

  await work(server.url, async () => {
    const phone = await browser.newContext({
      viewport: { width: 375, height: 812 },
      isMobile: true,
      hasTouch: true,
      serviceWorkers: 'block',
    })
    // tsx calls this helper in the functions that a page is given to run.
    await phone.addInitScript('globalThis.__name = (made) => made')
    const page = await phone.newPage()
    const tools = await phone.newCDPSession(page)
    await tools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
    await tools.send('Network.emulateNetworkConditions', {
      offline: false,
      latency: 165,
      downloadThroughput: 8_100_000 / 8,
      uploadThroughput: 1_350_000 / 8,
    })
    return page
  })

  await browser.close()
  await server.close()
  rmSync(dataDir, { recursive: true })
}
