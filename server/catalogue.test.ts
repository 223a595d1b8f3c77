import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { PAGES } from '../src/pages.ts'
import { startApp } from './testApp.ts'

interface Listed {
  id: number
  name: string
  icon: string
  page_path: string
  use_count: number
}

const PUBLISHED = new Set(
  ['flutent', 'flutent-core'].flatMap((list) =>
    readFileSync(`src/static/fonts/${list}.txt`, 'utf8')
      .split('\n')
      .map((line) => line.split(' ')[0]),
  ),
)

test('the catalogue has every tool of the app, and whatever it names is there', async () => {
  const { app, call } = startApp()
  const tools = (await call<Listed[]>('/api/v1/tool/list')).data
  const entries = (
    await Promise.all([30, 100].map((id) => call<Listed[]>(`/tool/sub-tool/tools?tool_id=${id}`)))
  ).flatMap(({ data }) => data)
  const all = [...tools, ...entries]

  expect(new Set(all.map(({ id }) => id)).size).toBe(all.length)
  expect(all.filter(({ icon }) => !PUBLISHED.has(icon))).toEqual([])

  const routes = new Set(PAGES.map(({ path }) => `/${path}`))
  const opened = new Set(tools.map(({ page_path }) => page_path.split('?')[0]))
  expect([...opened].filter((path) => !path.startsWith('http') && !routes.has(path))).toEqual([])
  const folders = new Set([...routes].filter((path) => path.startsWith('/tools/')).map((path) => path.split('/')[2]))
  expect([...folders].filter((folder) => ![...opened].some((path) => path.startsWith(`/tools/${folder}/`)))).toEqual([])

  const web = all.filter(({ page_path }) => page_path.startsWith('http'))
  const missing = await Promise.all(
    web.map(async (tool) => ((await app.request(tool.page_path)).ok ? [] : [tool.name])),
  )
  expect(missing.flat()).toEqual([])
})

test('pages of a list join without a gap or a double, under a search too', async () => {
  const { call } = startApp()
  const pages = async (address: string, count: number) => {
    const replies = Array.from({ length: count }, (_, i) => call<{ list: Listed[] }>(`${address}&page=${i + 1}`))
    return (await Promise.all(replies)).map(({ data }) => data.list.map(({ id }) => id))
  }
  const directory = await pages('/tool/sub-tool/tools-paged?tool_id=30&pageSize=20', 4)
  expect(directory.map((page) => page.length)).toEqual([20, 20, 5, 0])
  expect(new Set(directory.flat()).size).toBe(45)

  for (const type of ['latest', 'hot', 'trending', 'random']) {
    const ranking = (await pages(`/api/v1/tool/tool-list?type=${type}&limit=50`, 3)).flat()
    expect(new Set(ranking).size).toBe(ranking.length)
    expect(ranking.length).toBeGreaterThan(100)
  }
  const found = await call<{ list: Listed[]; total: number }>(
    '/api/v1/tool/webview-tools?page=1&limit=20&keyword= JSON ',
  )
  expect(found.data).toMatchObject({ total: 1, list: [{ name: 'JSON格式化' }] })
})

test('uses counted at the same moment are all counted', async () => {
  const { call } = startApp()
  const uses = async () => (await call<Listed[]>('/api/v1/tool/list')).data.find(({ id }) => id === 38)?.use_count ?? 0
  const before = await uses()
  await Promise.all(Array.from({ length: 40 }, () => call('/api/v1/tool/record/38', { body: {} })))
  expect(await uses()).toBe(before + 40)
  expect((await call('/api/v1/tool/record/999999', { body: {} })).code).toBe(400)
})
