/*
 * Checks the QR code tool in both directions. It has the tool turn a text into a picture, catches
 * the download and reads it with jsqr; then it shows the same picture to the tool through a
 * made-up camera. The last test covers the messages for input and cameras that cannot work.
 */
import { readFile } from 'node:fs/promises'
import readCode from 'jsqr'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openSource } from './harness'

/**
 * The leading space, the Chinese and the emoji must all come back, so a tool that trims the text
 * or breaks its encoding fails here.
 */
const TEXT = ' https://example.com/?q=你好 👋'

async function openTool() {
  const page = await openSource('/#/tools/Erweimashengcheng/Erweimashengcheng')
  await page.getByPlaceholder('输入文本或网址').fill(TEXT)
  return page
}

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()

/** Makes the code, saves its picture and closes it; answers the picture as a data URL. */
async function makePicture(page: Page) {
  await press(page, '生成二维码')
  // The wait for the download starts before the tap, since an event that fires earlier than its
  // listener is lost.
  const [download] = await Promise.all([page.waitForEvent('download'), press(page, '保存到相册')])
  await page.goBack()
  return `data:image/png;base64,${await readFile(await download.path(), 'base64')}`
}

async function decode(page: Page, picture: string) {
  const { width, height, pixels } = await page.evaluate(async (picture) => {
    const image = Object.assign(new Image(), { src: picture })
    await image.decode()
    const { width, height } = image
    const canvas = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')
    canvas?.drawImage(image, 0, 0)
    return { width, height, pixels: [...(canvas?.getImageData(0, 0, width, height).data ?? [])] }
  }, picture)
  return { width, height, text: readCode(Uint8ClampedArray.from(pixels), width, height)?.data }
}

test('the saved picture gives the text to a decoder, and so does the camera', async () => {
  const page = await openTool()
  const picture = await makePicture(page)
  expect(await decode(page, picture)).toEqual({ width: 300, height: 300, text: TEXT })

  await page.evaluate(async (picture) => {
    const image = Object.assign(new Image(), { src: picture })
    await image.decode()
    const canvas = Object.assign(document.createElement('canvas'), { width: 400, height: 400 })
    // 300 px of picture at an offset of 50 leaves an equal margin in the 400 px canvas. It is
    // drawn over and over because captureStream takes a new frame only when the canvas is painted.
    setInterval(() => canvas.getContext('2d')?.drawImage(image, 50, 50), 50)
    navigator.mediaDevices.getUserMedia = async () => canvas.captureStream(10)
  }, picture)
  const content = page.getByPlaceholder('输入文本或网址')
  // With other text in the field first, the last check can pass only through a scan.
  await content.fill('等待扫码')
  await press(page, '解码')
  await page.getByText('解码成功').waitFor()
  expect(await content.inputValue()).toBe(TEXT)
})

test('a code with both pictures and round corners can still be read; the phone remembers its settings', async () => {
  const page = await openTool()
  for (const name of ['背景图片', '前景图片']) {
    const field = page.locator('.item', { hasText: name })
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), field.getByRole('button').first().tap()])
    await chooser.setFiles('public/icons/icon-512.png')
  }
  for (const [name, value] of Object.entries({ 尺寸: '420', 背景图圆角: '60', 前景图圆角: '20', 前景图边距: '5' }))
    await page.getByLabel(name, { exact: true }).fill(value)
  expect(await decode(page, await makePicture(page))).toEqual({ width: 420, height: 420, text: TEXT })

  await page.reload()
  await expect.poll(() => page.getByLabel('背景图圆角').inputValue()).toBe('60')
})

test('nothing to encode, too much of it and a refused camera are told', async () => {
  const page = await openTool()
  const content = page.getByPlaceholder('输入文本或网址')
  const tells = (text: string) => page.getByText(text).waitFor()
  // White space alone counts as no text, though the space at the start of TEXT is kept.
  await content.fill(' \n')
  await press(page, '生成二维码')
  await tells('请输入文本或网址！')
  // In UTF-8 this is 3 × 1000 = 3000 bytes, and the largest QR code holds 2953 in byte mode.
  await content.fill('很'.repeat(1000))
  await press(page, '生成二维码')
  await tells('生成失败！')

  const refuse = (name: string) =>
    page.evaluate((name) => {
      // The second argument sets the error's name, the one thing by which the tool can tell the
      // two refusals apart.
      navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('', name))
    }, name)
  await refuse('NotAllowedError')
  await press(page, '解码')
  await tells('需要相机权限才能扫码')
  await refuse('NotFoundError')
  await press(page, '解码')
  await tells('扫码失败，请重试')
})
