import { expect, test } from 'vitest'
import { openSource } from './harness'

const open = () => openSource('/tests/stores/')

test('a text is copied though the browser refuses its clipboard', async () => {
  const page = await open()
  const copied = await page.evaluate(async () => {
    const { writeText } = await import('@/platform/device/clipboard')
    navigator.clipboard.writeText = () => Promise.reject(new Error('refused'))
    document.body.innerHTML = '<input autofocus>'
    document.querySelector('input')?.focus()
    const text = new Promise((heard) => {
      document.addEventListener('copy', () => heard(String(document.getSelection())))
    })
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
  expect([handedOn, await page.title()]).toEqual([false, ''])

  await page.evaluate(() => {
    window.open = () => null
  })
  expect(await openWindow('https://example.com')).toBe(false)
})
