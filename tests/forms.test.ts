/*
 * Fills two form demos by touch, the way a user would, and checks the JSON that the page prints
 * into its `output` element. The font list is answered by the test, so the font to choose and the
 * value it yields are known beforehand. Rows open sheets or pickers; `confirm` closes the one in
 * front, and `submitted` presses the button and parses what was printed. The dialog demo is about
 * refusal, back presses and a layout that must not jump.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openSource } from './harness'

/**
 * The option is picked by `name`, while the submitted form has to hold `url`.
 */
const FONT = { name: '毛笔楷书', url: 'https://example.com/kai.woff2' }

async function openForm() {
  const page = await openSource('/gallery/#/daziv-json-forms')
  // Set on the context once the page has opened, so it answers requests made from here on, also
  // those after a reload.
  await page.context().route('**/tool/font/list', (route) => route.fulfill({ json: { code: 200, data: [FONT] } }))
  return page
}

/** Of the sheet that is open: the one before it may still be sliding away. */
const confirm = (page: Page) =>
  page.locator('.vx-popup:not(.vx-popup-leave-active)').getByRole('dialog').getByText('确定', { exact: true }).tap()

/**
 * Reads the output once, without polling. An empty output makes `JSON.parse` throw, which fails
 * the test.
 */
async function submitted(page: Page) {
  await page.getByRole('button', { name: '生成' }).tap()
  return JSON.parse((await page.locator('output').textContent()) ?? '')
}

test('a form with every type of field is filled by hand, comes back after a reload and is submitted', async () => {
  const page = await openForm()
  // Exact, because 字体 is also the beginning of 字体粗细.
  const row = (name: string) => page.getByText(name, { exact: true })
  const choose = (role: 'option' | 'checkbox' | 'button', name: string) =>
    page.getByRole('dialog').getByRole(role, { name }).tap()
  const give = async (button: Locator, name: string, mimeType: string) => {
    // The wait for the chooser has to begin before the tap, or the event could pass unheard.
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), button.tap()])
    await chooser.setFiles({ name, mimeType, buffer: Buffer.from('text') })
  }

  await page.getByLabel('标题').fill('手机壁纸')
  await page.getByLabel('备注').fill('第一行\n第二行')
  await row('滚动').tap()
  await page.getByRole('slider').fill('70')
  await page.getByLabel('增加').tap()
  await page.getByRole('radio', { name: '方形' }).tap()
  await row('中').tap()
  await page.getByLabel('标签').fill('春天')
  // Enter turns the typed text into a tag; the next tap adds a suggested one. Together they give
  // `['春天', '平板']`.
  await page.keyboard.press('Enter')
  await page.getByLabel('添加平板').tap()
  await give(page.getByLabel('添加图片'), '春天.png', 'image/png')
  await give(page.getByText('选择文件'), '说明.txt', 'text/plain')

  await row('字体粗细').tap()
  await choose('option', '粗体')
  await row('字体').tap()
  await choose('option', FONT.name)
  // Several places can be ticked, so this sheet stays until it is confirmed, unlike the two lists
  // of options above.
  await row('用在哪里').tap()
  await choose('checkbox', '锁屏')
  await choose('checkbox', '分享图')
  await confirm(page)
  await row('图标').tap()
  await page.getByRole('dialog').locator('.icon-grid button').first().tap()
  await confirm(page)
  // Nothing is chosen in these pickers: confirming takes the value they open with. Colours and
  // times are therefore expected as patterns further down.
  for (const picker of ['文字颜色', '背景渐变', '地区', '开始时间', '日期']) {
    await row(picker).tap()
    await confirm(page)
  }

  const remembered = {
    title: '手机壁纸',
    note: '第一行\n第二行',
    isMoving: true,
    speed: 70,
    size: 50,
    weight: 'bold',
    font: FONT.url,
    color: expect.stringMatching(/^#[\da-f]{6}$/),
    gradient: [expect.stringMatching(/^#/), expect.stringMatching(/^#/)],
    icon: expect.stringMatching(/^ic_fluent_/),
    frame: 2,
    align: 1,
    places: ['lock', 'share'],
    tags: ['春天', '平板'],
    region: '北京市-北京市-东城区',
    begin: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d$/),
    day: expect.stringMatching(/^\d{4}-\d\d-\d\d$/),
  }
  // The size is that of the four bytes of 'text' which `give` hands over.
  const file = { path: expect.any(String), name: '说明.txt', size: 4, type: 'text/plain' }
  const first = await submitted(page)
  expect(first).toMatchObject({ ...remembered, images: [expect.stringContaining('春天.png')], files: [file] })
  await page.reload()
  // All that was entered survives the reload except the chosen files: `images` is empty again and
  // `files` is an empty string. Comparing with `first` also covers the values that were matched by
  // pattern alone.
  expect(await submitted(page)).toEqual({ ...first, images: [], files: '' })
}, 60_000)

test('code in labels, tips and options is only text', async () => {
  const page = await openForm()
  // Finds the tag as readable text. Had the label been parsed as markup, there would be an image
  // and no such text.
  const code = page.getByText('<img src=x', { exact: false })
  await code.tap()
  await page.getByRole('option', { name: '<script>' }).tap()
  await page.getByLabel('说明').last().tap()
  await page.getByText('知道了').tap()
  expect(await page.locator('img[src=x]').count()).toBe(0)
  expect(await page.title()).toBe('daziv-json-forms')
})

test('a dialog that its page refuses comes back with what was typed, under a back press its picker goes first', async () => {
  const page = await openSource('/gallery/#/daziv-json-forms-dialog')
  await page.getByRole('button', { name: '添加网站' }).tap()
  await page.getByLabel('网址').fill('example.com')
  await page.getByText('图标颜色', { exact: true }).tap()
  await page.getByText('蓝色').waitFor()
  // Going back may close the picker but not the dialog under it, which the next `confirm` still
  // needs.
  await page.goBack()
  await page.getByText('蓝色').waitFor({ state: 'detached' })
  await confirm(page)
  expect(JSON.parse((await page.locator('output').textContent()) ?? '')).toEqual({
    data: { url: 'example.com', icon: 'auto' },
    extra: { formType: 'add_website' },
  })
  // The page has printed the data and yet refused it, so the dialog must still hold the address.
  // Once a name is given too, the same button closes it.
  expect(await page.getByLabel('网址').inputValue()).toBe('example.com')
  await page.getByLabel('名称').fill('例子')
  await confirm(page)
  await page.getByRole('dialog').waitFor({ state: 'detached' })
})

test('fields that show and hide in a sheet leave the others under the finger', async () => {
  const page = await openSource('/gallery/#/daziv-json-forms-dialog')
  await page.getByRole('button', { name: '调整图片' }).tap()
  const toggle = page.getByRole('switch')
  const blur = page.getByLabel('阴影模糊')
  await toggle.tap()
  await blur.waitFor()
  // Measured while the extra field shows. The second tap hides that field, and the switch must
  // then have the very same box, or the next tap would miss it.
  const place = await toggle.boundingBox()
  await toggle.tap()
  await blur.waitFor({ state: 'hidden' })
  expect(await toggle.boundingBox()).toEqual(place)
})
