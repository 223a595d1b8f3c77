import type { Locator, Page } from 'playwright-core'

type Point = [x: number, y: number]

interface Way {
  /** How long the finger rests before it moves: in ms, or until this has happened. */
  hold?: number | (() => Promise<unknown>)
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
  await (typeof hold === 'number' ? page.waitForTimeout(hold) : hold())
  for (let step = 1; step <= steps; step++) {
    await page.waitForTimeout(16)
    await touch('touchMove', at(step))
  }
  await page.waitForTimeout(rest)
  await before?.()
  await touch('touchEnd')
}

/** Where something stands once its page or its sheet has come to rest. */
export async function restingBox(part: Locator) {
  await part.tap({ trial: true })
  return (await part.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 }
}

/** Presses on something long enough to pick it up, and carries it by so many of its own widths and heights. */
export async function carry(part: Locator, [across, down]: Point, before?: Way['before']) {
  const { x, y, width, height } = await restingBox(part)
  const from: Point = [x + width / 2, y + height / 2]
  const float = part.page().locator('.float')
  await drag(part.page(), from, [from[0] + across * width, from[1] + down * height], {
    hold: () => float.waitFor(),
    rest: 100,
    before,
  })
  await float.waitFor({ state: 'detached' })
}

/** Presses on something until its menu is there, and taps one of the entries. */
export async function chooseFromMenu(part: Locator, entry: string) {
  const { x, y, width, height } = await restingBox(part)
  const at: Point = [x + width / 2, y + height / 2]
  const button = part.page().getByRole('button', { name: entry, exact: true })
  await drag(part.page(), at, at, { hold: () => button.waitFor() })
  await button.tap()
}
