/** Draws the app's icons anew from scripts/drawings: run `npx tsx scripts/draw-icons.ts` after changing them. */
import { chromium } from 'playwright-core'
import { findChromium } from './chromium.ts'
import { APP_DRAWING, TAB_DRAWINGS } from './drawings/tabs.ts'

const browser = await chromium.launch({ executablePath: findChromium() })
const page = await browser.newPage()

async function draw(path: string, size: number, svg: string) {
  await page.setViewportSize({ width: size, height: size })
  await page.setContent(`<style>body{margin:0}svg{display:block;width:100vw;height:100vw}</style>${svg}`)
  await page.screenshot({ path, omitBackground: true })
}

const tab = (attributes: string, shapes: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" ${attributes}>${shapes}</svg>`

for (const [name, { line, solid }] of Object.entries(TAB_DRAWINGS)) {
  await draw(
    `src/static/tabbar/${name}_0.png`,
    72,
    tab('fill="none" stroke="#000" stroke-width="1.7" stroke-linejoin="round"', line),
  )
  await draw(`src/static/tabbar/${name}_1.png`, 72, tab('fill="#000"', solid))
}
for (const size of [48, 192, 512]) {
  const rounded = `<svg viewBox="0 0 512 512" style="border-radius: 22%">${APP_DRAWING}</svg>`
  await draw(`public/icons/icon-${size}.png`, size, rounded)
}
// Phones cut this one into a shape of their own.
await draw('public/icons/icon-maskable.png', 512, `<svg viewBox="0 0 512 512">${APP_DRAWING}</svg>`)
await browser.close()
