import type { Page } from 'playwright-core'

type Point = [x: number, y: number]

interface Way {
  /** How long the finger rests before it moves, in ms. */
  hold?: number
  /** How long it rests before it is lifted, in ms. */
  rest?: number
  /** Runs while the finger is still down at its end. */
  before?: () => Promise<unknown>
}

/** One finger goes from point to point, as a real one does: in small steps that the browser may take for a scroll. */
export async function drag(page: Page, from: Point, to: Point, { hold = 0, rest = 0, before }: Way = {}) {
  const devtools = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints })
  const steps = 10
  const at = (step: number) => ({
    x: from[0] + ((to[0] - from[0]) * step) / steps,
    y: from[1] + ((to[1] - from[1]) * step) / steps,
  })
  await touch('touchStart', at(0))
  await page.waitForTimeout(hold)
  for (let step = 1; step <= steps; step++) {
    await page.waitForTimeout(16)
    await touch('touchMove', at(step))
  }
  await page.waitForTimeout(rest)
  await before?.()
  await touch('touchEnd')
}
