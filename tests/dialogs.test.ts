/*
 * Calls up the app's dialogs over a small stack of pages and checks what they answer and what they
 * leave behind. `open` starts each test with two pages, a tab page and a note on top of it. A call
 * that waits for the user is kept as a promise, because the test itself must press the button that
 * settles it. Counting the pages afterwards shows whether a back press was used up by a dialog or
 * left the page.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openSource } from './harness'

/**
 * Types alone: both names are globals of the page under test and exist inside `evaluate`, not in
 * this process.
 */
declare const pages: typeof import('@/platform/pages')
declare const dialogs: typeof import('@/platform/dialogs')

/** A page on top of a tab page, with the dialogs at hand. */
async function open() {
  const page = await openSource('/tests/stack/')
  await page.evaluate(async () => {
    // `dialogs` must be in place before the page is used; `pages` is expected to be there from the
    // start.
    Object.assign(globalThis, { dialogs: await import('@/platform/dialogs') })
    await pages.openPage('/note')
  })
  return page
}

/**
 * Counts covered pages too, so it gives the height of the stack.
 */
const openPages = (page: Page) => page.locator('.page').count()

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

test('questions asked at once come one after the other, in plain text with their own buttons', async () => {
  const page = await open()
  const answers = page.evaluate(() =>
    Promise.all([
      dialogs.modal({ title: '删除记录', content: '<b>一</b>\n二', confirmText: '删除', confirmColor: 'rgb(1, 2, 3)' }),
      dialogs.modal({ title: '无法删除', showCancel: false, confirmText: '知道了' }),
      dialogs.modal({ content: '继续吗？' }),
    ]),
  )
  // The tags have to appear as written; read as HTML, the text would lack them.
  await page.getByText('<b>一</b>\n二').waitFor()
  // Three were asked for, but the second and third wait until the one before is answered.
  expect(await page.getByRole('dialog').count()).toBe(1)
  expect(await button(page, '删除').evaluate((element) => getComputedStyle(element).color)).toBe('rgb(1, 2, 3)')
  await button(page, '删除').tap()

  await page.getByText('无法删除').waitFor()
  // The first dialog, which has such a button, may still be on its way out, hence the poll.
  await expect.poll(() => button(page, '取消').count()).toBe(0)
  await button(page, '知道了').tap()

  await page.getByText('继续吗？').waitFor()
  await button(page, '取消').tap()
  // The middle one has nothing but a confirm button, so it answers true like the first.
  expect(await answers).toEqual([true, true, false])
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
})

test('a back press cancels the uppermost dialog only, then leaves the page', async () => {
  const page = await open()
  const answer = page.evaluate(() => dialogs.previewImages(['/icons/icon-192.png'], { actions: ['保存图片'] }))
  await button(page, '更多操作').tap()
  await button(page, '保存图片').waitFor()

  // Two layers lie open: this press takes the list of actions, the next one the pictures behind
  // it. The page stays through both.
  await page.goBack()
  await button(page, '保存图片').waitFor({ state: 'detached' })
  expect(await button(page, '更多操作').isVisible()).toBe(true)

  await page.goBack()
  expect(await answer).toBeNull()
  expect(await openPages(page)).toBe(2)

  // Leaves in the same breath as the answer: exactly one page must go, with the closing dialog not
  // getting in the way.
  const left = page.evaluate(async () => (await dialogs.modal({ title: '离开吗？' })) && pages.leavePage())
  await button(page, '确定').tap()
  expect(await left).toBe(true)
  expect(await openPages(page)).toBe(1)

  const onFirstPage = page.evaluate(() => dialogs.modal({ title: '第一页' }))
  await page.getByText('第一页').waitFor()
  // At the bottom of the stack, too, the press is spent on the dialog.
  await page.goBack()
  expect(await onFirstPage).toBe(false)
  expect(await openPages(page)).toBe(1)
})

test('a prompt takes the focus; Enter confirms one line and breaks several', async () => {
  const page = await open()
  const name = page.evaluate(() => dialogs.prompt({ title: '重命名', value: '旧', maxLength: 3 }))
  await page.getByRole('dialog').locator('input:focus').waitFor()
  // Typed behind the 旧 that is there, which would make five characters; the limit of 3 leaves 旧名字.
  await page.keyboard.type('名字很长')
  await page.keyboard.press('Enter')
  expect(await name).toBe('旧名字')

  const note = page.evaluate(() => dialogs.prompt({ title: '备注', multiline: true }))
  await page.getByRole('dialog').locator('textarea:focus').waitFor()
  await page.keyboard.type('一')
  await page.keyboard.press('Enter')
  await page.keyboard.type('二')
  await button(page, '确定').tap()
  expect(await note).toBe('一\n二')

  const none = page.evaluate(() => dialogs.prompt({ title: '备注', value: '不变' }))
  await button(page, '取消').tap()
  // Cancelling gives null and not the old value, so a caller can tell it from an unchanged text.
  expect(await none).toBeNull()
})

test('an action sheet of forty entries scrolls to its last; a tap beside it chooses none', async () => {
  const page = await open()
  const show = () =>
    page.evaluate(() => dialogs.actionSheet(Array.from({ length: 40 }, (_, index) => `操作${index + 1}`)))
  const last = show()
  await button(page, '操作40').tap()
  // The answer is an index from 0, so entry 40 gives 39, and -1 stands for no choice.
  expect(await last).toBe(39)

  const none = show()
  // The sheet must be there first, or the tap would land on the page beneath.
  await button(page, '操作1').waitFor()
  await page.touchscreen.tap(180, 40)
  expect(await none).toBe(-1)
})

/** Throws the wheel at this place upwards and lets it turn. */
async function throwWheel(page: Page, x: number) {
  const touch = await page.context().newCDPSession(page)
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x, y }] })
  await send('touchStart', 740)
  // The steps grow from 20 to 50 px and the finger is lifted without a rest, so the wheel goes on
  // turning by itself.
  for (const y of [720, 690, 650, 600]) await send('touchMove', y)
  await send('touchEnd')
}

test('a wheel that still turns is stopped, and its final value is answered within the limits', async () => {
  const page = await open()
  const date = page.evaluate(() => dialogs.pickDate({ value: '2024-02-29', min: '2020-05-10', max: '2026-03-15' }))
  await page.getByText('2024年').waitFor()
  // While the popup slides in, its wheels are not yet where the touch is aimed.
  await page.waitForFunction(() => !document.querySelector('.van-popup-slide-bottom-enter-active'))
  await throwWheel(page, 60)
  await button(page, '确定').tap()
  // The throw takes the year from 2024 to its limit, 2026. That year has no 29 February, so the
  // day falls back to 28, which still lies before the latest date allowed.
  expect(await date).toBe('2026-02-28')
})

test('linked wheels follow the choice before them', async () => {
  const page = await open()
  const region = page.evaluate(() => {
    const city = (text: string) => ({ text, value: text })
    return dialogs.pickFrom({
      columns: [
        { ...city('浙江'), children: [city('杭州'), city('宁波')] },
        { ...city('江苏'), children: [city('南京'), city('苏州')] },
      ],
      value: ['浙江', '宁波'],
    })
  })
  await page.getByText('江苏').tap()
  // This city is offered only after 江苏 has replaced the cities of 浙江.
  await page.getByText('苏州').tap()
  await button(page, '确定').tap()
  expect((await region)?.map((choice) => choice.value)).toEqual(['江苏', '苏州'])
})

test('a toast lets touches through and gives way to the next one', async () => {
  const page = await open()
  await page.evaluate(() => {
    void dialogs.toast('第一', { duration: 60_000 })
    // Writes a mark into the page once the second toast is over, which the end of the test waits
    // for.
    void dialogs.toast('第二', { duration: 60_000 }).then(() => document.body.append('第二已消失'))
  })
  const toasts = page.locator('body > div:not(#app)').getByRole('status')
  expect(await toasts.allTextContents()).toEqual(['第二'])
  const { x, y, width, height } = (await page.getByText('第二').boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 }
  // Asks what a touch at the middle of the toast would hit; it has to be the page below.
  const touched = await page.evaluate(
    ([x, y]) => document.elementFromPoint(x, y)?.closest('.page')?.getAttribute('data-page'),
    [x + width / 2, y + height / 2],
  )
  expect(touched).toBe('note')
  await page.evaluate(() => dialogs.toast('第三', { duration: 1 }))
  // Comes long before the 60 seconds are up, so being replaced must settle the promise of a toast.
  await page.getByText('第二已消失').waitFor()
  await expect.poll(() => toasts.count()).toBe(0)
})

test('a loading mask keeps touches off its page and goes with it while the work goes on', async () => {
  const page = await open()
  await page.evaluate(() => {
    const done = dialogs.loading('保存中...')
    // The work outlasts the test, so the mask cannot disappear because the work is done.
    setTimeout(done, 60_000)
  })
  await page.getByText('保存中...').waitFor()
  // Null means that the topmost element at this point belongs to no page: the mask lies over them.
  expect(await page.evaluate(() => document.elementFromPoint(10, 10)?.closest('.page'))).toBeNull()

  // The mask belongs to the page that asked for it: hidden under a new page, back with its own,
  // and gone when that page is left.
  await page.evaluate(() => pages.openPage('/note?second'))
  expect(await page.getByText('保存中...').isVisible()).toBe(false)
  await page.goBack()
  await page.getByText('保存中...').waitFor()
  await page.goBack()
  await page.getByText('保存中...').waitFor({ state: 'detached' })
  expect(await openPages(page)).toBe(1)
})

test('the first dialog leaves plain elements of the page as they look', async () => {
  const page = await open()
  const looks = () =>
    page.evaluate(() =>
      ['a', 'button', 'input', 'ul'].map((name) => {
        // Fresh elements each time, so the styles that arrived with the dialog would show in the
        // second round.
        const element = document.body.appendChild(document.createElement(name))
        const { color, font, listStyle, margin, padding, textDecoration } = getComputedStyle(element)
        return { name, color, font, listStyle, margin, padding, textDecoration }
      }),
    )
  const before = await looks()
  const answer = page.evaluate(() => dialogs.modal({ title: '好' }))
  await button(page, '确定').tap()
  await answer
  expect(await looks()).toEqual(before)
})

test('a dialog that cannot load says so and counts as cancelled', async () => {
  const page = await open()
  // Set before the first dialog, which is when its component gets loaded.
  await page.route('**/ModalDialog.vue*', (route) => route.abort())
  expect(await page.evaluate(() => dialogs.modal({ title: '好' }))).toBe(false)
  await page.getByText('加载失败，请检查网络').waitFor()
  // The failed dialog must leave nothing behind that would swallow this step back.
  expect(await page.evaluate(() => pages.leavePage())).toBe(true)
})
