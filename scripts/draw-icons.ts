/** Draws the app's pictures for phones and browsers: run `npx tsx scripts/draw-icons.ts` after changing app-icon.svg. */
import { readFileSync } from 'node:fs'
import { chromium } from 'playwright-core'
import { findChromium } from './chromium.ts'

const drawing = readFileSync(new URL('app-icon.svg', import.meta.url), 'utf8')
const browser = await chromium.launch({ executablePath: findChromium() })
const page = await browser.newPage()

async function draw(name: string, size: number, corners: string) {
  await page.setViewportSize({ width: size, height: size })
  await page.setContent(
    `<style>body{margin:0}svg{display:block;width:100vw;height:100vw;border-radius:${corners}}</style>${drawing}`,
  )
  await page.screenshot({ path: `public/icons/${name}.png`, omitBackground: true })
}

for (const size of [48, 192, 512]) await draw(`icon-${size}`, size, '22%')
// Phones cut this one into a shape of their own.
await draw('icon-maskable', 512, '0')
await browser.close()
