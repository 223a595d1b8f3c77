import { expect, test } from 'vitest'
import { openSource } from './harness'

test('an icon takes its place before its font is there, and shows nothing else meanwhile', async () => {
  const page = await openSource('/gallery/')
  let arrive = () => {}
  const held = new Promise<void>((resolve) => {
    arrive = resolve
  })
  await page.route('**/*.woff2*', async (route) => {
    if (route.request().resourceType() === 'font') await held
    await route.continue()
  })
  await page.getByText('vx-icon', { exact: true }).click()
  const icon = page.locator('.material-search')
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
  await page.getByRole('button', { name: '福田区' }).click()
  await page.getByText('确定').click()
  await expect.poll(answer).toEqual({ value: '广东省-深圳市-福田区', code: '440304' })

  await page.getByText('省市区').click()
  await page.getByRole('button', { name: '湖南省' }).click()
  await page.getByRole('button', { name: '长沙市' }).waitFor()
  await page.getByText('确定').click()
  await expect.poll(answer).toEqual({ value: '湖南省-长沙市-芙蓉区', code: '430102' })
})
