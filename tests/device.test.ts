/*
 * Tests how the app reaches the clipboard, other windows and the camera, and what it answers when
 * the browser refuses. Each test imports the module inside the page and replaces browser functions
 * there, since a real refusal or a real camera is not to be had. The replacements last as long as
 * the page, so each test opens its own.
 */
import { expect, test } from 'vitest'
import { openSource } from './harness'

const open = () => openSource('/tests/stores/')

test('a text is copied though the browser refuses its clipboard', async () => {
  const page = await open()
  const copied = await page.evaluate(async () => {
    const { writeText } = await import('@/platform/device/clipboard')
    navigator.clipboard.writeText = () => Promise.reject(new Error('refused'))
    document.body.innerHTML = '<input autofocus>'
    // The focus has to be back in this field afterwards, whatever the copying did with it.
    document.querySelector('input')?.focus()
    const text = new Promise((heard) => {
      // The listener must be in place before `writeText` runs. It notes the selection at the
      // moment of copying, line break included.
      document.addEventListener('copy', () => heard(String(document.getSelection())))
    })
    // The entries are evaluated from left to right, so the focus is read after the copying is
    // over.
    return [await writeText('第一行\n第二行'), await text, document.activeElement?.tagName]
  })
  expect(copied).toEqual([true, '第一行\n第二行', 'INPUT'])
})

test('a page opened outside has no way back to the app, and no address runs as script', async () => {
  const page = await open()
  const openWindow = (address: string) =>
    page.evaluate(async (address) => (await import('@/platform/device/external')).openWindow(address), address)

  const [opened, answer] = await Promise.all([page.waitForEvent('popup'), openWindow(page.url())])
  expect(answer).toBe(true)
  await opened.waitForLoadState()
  expect(await opened.evaluate(() => window.opener)).toBeNull()

  expect(await openWindow('javascript:document.title="run"')).toBe(false)
  const handedOn = await page.evaluate(async () => {
    const { openScheme } = await import('@/platform/device/external')
    return openScheme('javascript:document.title="run"')
  })
  // Both script addresses would have set the title; it is still empty, so neither ran.
  expect([handedOn, await page.title()]).toEqual([false, ''])

  await page.evaluate(() => {
    // `window.open` returns null when a popup is blocked, and the answer must then be false.
    window.open = () => null
  })
  expect(await openWindow('https://example.com')).toBe(false)
})

/** The QR code of "扫码 👋": a number for each of its 21 rows. */
const CODE =
  '1fcb7f 104641 175e5d 175c5d 17595d 105e41 1fd57f 1000 17c67c 3bb10 2e11d c9f61 3c9a2 1df1 1fc6eb 105c4b 175aa1 17592c 1755b8 104260 1fd022'

test('the camera reads a code, and rests when the scanner closes', async () => {
  const page = await open()
  const scan = () => page.evaluate(async () => (await import('@/platform/device/scan')).scanCode())

  await page.evaluate((code) => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 480 })
    const picture = canvas.getContext('2d') as CanvasRenderingContext2D
    // Each row is a hexadecimal number whose bit 20 is the leftmost column. Squares of 10 px make
    // the code 210 px wide, from x 200 to 410, with white around it. An empty list paints plain
    // white.
    const draw = (rows: string[]) => {
      picture.fillStyle = '#fff'
      picture.fillRect(0, 0, 640, 480)
      picture.fillStyle = '#333'
      for (const [y, row] of rows.entries())
        for (let x = 0; x < 21; x++)
          if ((Number.parseInt(row, 16) >> (20 - x)) & 1) picture.fillRect(200 + x * 10, 120 + y * 10, 10, 10)
    }
    const stream = canvas.captureStream(10)
    const given: MediaStream[] = []
    navigator.mediaDevices.getUserMedia = async () => {
      // Every scan gets its own copy: stopping one camera ends that copy and leaves the source
      // running for the next scan.
      given.push(stream.clone())
      return given[given.length - 1]
    }
    // A canvas stream delivers a frame when the canvas is painted, so even the blank picture is
    // painted again and again.
    const timer = setInterval(() => draw([]), 50)
    Object.assign(globalThis, {
      cameras: () => given.map((camera) => camera.active),
      showCode() {
        clearInterval(timer)
        setInterval(() => draw(code.split(' ')), 50)
      },
    })
  }, CODE)

  // No code is shown yet, so this scan can end only by being closed.
  const cancelled = scan()
  await page.getByLabel('关闭').click()
  expect(await cancelled).toEqual({ ok: false, reason: 'cancelled' })

  const read = scan()
  await page.evaluate('showCode()')
  expect(await read).toEqual({ ok: true, text: '扫码 👋' })
  // One entry for each scan: the cancelled and the successful one have both switched their camera
  // off.
  await expect.poll(() => page.evaluate('cameras()')).toEqual([false, false])

  await page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('', 'NotAllowedError'))
  })
  expect(await scan()).toEqual({ ok: false, reason: 'refused' })
})
