/*
 * Tries the gallery's icon, emoji, region, date and colour pickers as a user would, and reads the
 * choice from the page's output or from the button that opened the picker. Much of the content
 * moves or loads late, so a drag takes its start from restingBox, and results that settle late are
 * polled instead of read once. The tests share no state, as each opens its own gallery page.
 */
import { expect, test } from 'vitest'
import { drag, restingBox } from './finger'
import { openSource } from './harness'

test('an icon takes its place before its font is there, and shows nothing else meanwhile', async () => {
  const page = await openSource('/gallery/')
  let arrive = () => {}
  // The executor runs at once, so arrive is already the real resolve when the route below begins
  // to wait for held.
  const held = new Promise<void>((resolve) => {
    arrive = resolve
  })
  // Set up before the icon is opened, or the font could slip past. Just requests of type font
  // wait; another request that matches the pattern goes on at once.
  await page.route('**/*.woff2*', async (route) => {
    if (route.request().resourceType() === 'font') await held
    await route.continue()
  })
  await page.getByText('vx-icon', { exact: true }).click()
  const icon = page.locator('.material-search')
  await icon.waitFor({ state: 'attached' })
  // The page that holds it is still sliding in.
  await page.locator('.page.entering').waitFor({ state: 'detached' })
  const place = await icon.boundingBox()
  expect(await icon.textContent()).toBe('')
  arrive()
  await expect.poll(() => icon.textContent()).toBe('\ue8b6')
  expect(await icon.boundingBox()).toEqual(place)
})

test('an emoji is found by browsing or by a Chinese word', async () => {
  const page = await openSource('/gallery/#/vx-emojiPicker')
  const chosen = page.locator('label button')
  await chosen.click()
  await page.locator('nav').getByText('戴帽表情').click()
  const isAtTop = async () => {
    const [title, list] = [
      await page.getByRole('heading', { name: '戴帽表情' }).boundingBox(),
      await page.locator('.list').boundingBox(),
    ]
    return title && list && Math.abs(title.y - list.y) < 1
  }
  await expect.poll(isAtTop).toBe(true)
  // though its few emoji leave most of the screen to the next categories
  expect(await page.locator('nav .active').textContent()).toContain('戴帽表情')

  await page.getByPlaceholder('搜索表情').fill('没有这种表情')
  await page.getByText('没有找到相关表情').waitFor()
  await page.getByPlaceholder('搜索表情').fill('中秋')
  await page.getByRole('button', { name: '🥮' }).click()
  await expect.poll(() => chosen.textContent()).toBe('🥮')
})

test('the region wheels start at the given place and answer where they come to rest', async () => {
  const page = await openSource('/gallery/#/main-region-picker')
  const answer = async () => JSON.parse((await page.locator('output').textContent()) || '{}')
  await page.getByText('广东-深圳-南山').click()
  await page.getByRole('option', { name: '福田区' }).click()
  await page.getByText('确定').click()
  await expect.poll(answer).toEqual({ value: '广东省-深圳市-福田区', code: '440304' })

  await page.getByText('省市区').click()
  await page.getByRole('option', { name: '湖南省' }).click()
  // Choosing the province refills the wheels beside it, so its cities must be there before the
  // choice is confirmed. The answer then holds a city and a district that the test never touched.
  await page.getByRole('option', { name: '长沙市' }).waitFor()
  await page.getByText('确定').click()
  await expect.poll(answer).toEqual({ value: '湖南省-长沙市-芙蓉区', code: '430102' })
})

test('a wheel turns as far as the finger takes it, and the days follow the month that it rests on', async () => {
  const page = await openSource('/gallery/#/daziv-datetime-picker')
  const chosen = () => page.getByRole('option', { selected: true }).allInnerTexts()
  async function turn(column: number, rows: number, before?: () => Promise<unknown>) {
    const { x, y, width, height } = await restingBox(page.getByRole('listbox').nth(column))
    // Positive rows push the finger up, so it starts 110 px below the middle. For 7 rows of 44 px
    // it travels 308 + 15 = 323 px, from 110 below to 213 above; for -3 it goes 147 px down.
    const from = y + height / 2 + Math.sign(rows) * 110
    // The browser keeps the first 15 px to tell a scroll from a tap.
    const to = from - rows * 44 - Math.sign(rows) * 15
    await drag(page, [x + width / 2, from], [x + width / 2, to], { rest: 300, before })
  }
  await page.getByText('日期时间').tap()
  await expect.poll(chosen).toEqual(['2024年', '2月', '29日', '8时', '30分'])
  // 2024 + 7 gives 2031, which is no leap year, so the 29th falls back to the 28th.
  await turn(0, 7)
  await expect.poll(chosen).toEqual(['2031年', '2月', '28日', '8时', '30分'])

  // Three rows back from February is more than the wheel has, so it stops at January. The same
  // drag again has nothing left to turn, and the dialog must not move with the finger instead.
  await turn(1, -3)
  await expect.poll(chosen).toContain('1月')
  const sheet = await restingBox(page.getByRole('dialog'))
  await turn(1, -3, async () => expect(await page.getByRole('dialog').boundingBox()).toEqual(sheet))

  await page.getByRole('option', { name: '32分' }).tap()
  await page.getByText('确定').tap()
  await page.locator('output', { hasText: '2031-01-28 08:32' }).waitFor()
})

test('a colour follows the finger over swatches and sliders, takes typed values and is kept', async () => {
  const page = await openSource('/gallery/#/daziv-color-picker')
  const open = () => page.getByText('选择颜色').first().tap()
  const confirm = () => page.getByRole('button', { name: '确定' }).last().tap()
  // Answers a function, so that drag can take it as its before step; used directly it needs the
  // second pair of brackets.
  const shows = (text: string) => () => page.getByRole('dialog').getByText(text).waitFor()

  await open()
  await page.getByText('黑白灰').tap()
  const { x, y, width, height } = await restingBox(page.locator('.swatches'))
  await drag(page, [x + 2, y + 2], [x + width - 2, y + height - 2], { before: shows('rgba(255, 255, 255, 1)') })
  expect(await restingBox(page.locator('.swatches'))).toEqual({ x, y, width, height })

  await page.locator('.preview').tap()
  const red = await restingBox(page.getByRole('slider', { name: 'R' }))
  const middle = red.y + red.height / 2
  await drag(page, [red.x + red.width - 8, middle], [red.x, middle], { before: shows('rgb(0, 255, 255)') })
  const blue = page.getByPlaceholder('0-255').last()
  // Numbers outside the range are pulled to its ends, and text that is no number keeps the last
  // valid value. So 12 has to come before abc.
  for (const [typed, channel] of [
    ['-4', 0],
    ['300', 255],
    ['12', 12],
    ['abc', 12],
  ]) {
    await blue.fill(`${typed}`)
    await shows(`rgb(0, 255, ${channel})`)()
  }
  await confirm()

  await page.getByText('100%').tap()
  await page.getByText('55%', { exact: true }).tap()
  await confirm()
  const answer = async () => JSON.parse((await page.locator('output').textContent()) || '{}')
  await expect.poll(answer).toMatchObject({ color: 'rgba(0, 255, 12, 0.55)', hex: '#00ff0c' })
  await open()
  await shows('rgba(0, 255, 12, 0.55)')()
})
