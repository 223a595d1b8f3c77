import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type Page } from 'playwright-core'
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

/** Runs `work` with the built app's address and a way to open phones: a processor slowed four times, fast mobile network. */
export async function withSlowPhones(work: (address: string, openPhone: () => Promise<Page>) => Promise<void>) {
  buildIfChanged('dist')
  const dataDir = mkdtempSync(join(tmpdir(), 'vexlo-bench-'))
  const server = await listen({ dataDir, built: 'dist' })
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
