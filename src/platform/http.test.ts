/*
 * Exercises `send` and `download` over real connections to a local server that echoes each
 * ordinary request as JSON, so a test compares what arrived with what it asked for. The tests
 * share that server, and `address` is empty until `beforeAll` has run, because port 0 leaves the
 * choice of a free port to the system.
 */
import { createServer } from 'node:http'
import { text } from 'node:stream/consumers'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { readFile } from './files/index.ts'
import { download, send, TransportError } from './http.ts'

/** Says what it was asked; "/slow" begins an answer and never ends it. */
const server = createServer(async (request, reply) => {
  const { method, url = '', headers } = request
  // The first chunk lets `fetch` resolve, so the timeout has to strike while the body is being
  // read.
  if (url.startsWith('/slow')) return reply.write('{')
  if (url.startsWith('/text')) return reply.writeHead(404).end('没有')
  reply.end(JSON.stringify({ method, url, type: headers['content-type'], body: await text(request) }))
})
let address = ''

beforeAll(async () => {
  await new Promise<void>((ready) => server.listen(0, '127.0.0.1', ready))
  address = `http://127.0.0.1:${(server.address() as { port: number }).port}`
})

afterAll(() => {
  server.closeAllConnections()
  server.close()
})

// In the second row the URL already has a "?", so the pairs join with "&"; `none` is dropped and
// the space becomes %20, not "+".
test.each([
  ['GET', '/a', undefined, { method: 'GET', url: '/a', body: '' }],
  [
    'get',
    '/a?x=1',
    { 词: '中 文', page: 2, none: undefined },
    { url: '/a?x=1&%E8%AF%8D=%E4%B8%AD%20%E6%96%87&page=2' },
  ],
  ['post', '/a', { list: [1], none: undefined }, { method: 'POST', type: 'application/json', body: '{"list":[1]}' }],
])('%s %s with %o', async (method, path, body, seen) => {
  const reply = await send({ url: address + path, method, body })
  expect(reply.status).toBe(200)
  expect(reply.body).toMatchObject(seen)
})

test("the caller's content type counts, in any letter case", async () => {
  const reply = await send({ url: address, method: 'PUT', headers: { 'content-type': 'text/x' }, body: {} })
  expect(reply.body).toMatchObject({ type: 'text/x' })
})

test('every status is an answer; only a missing answer rejects', async () => {
  expect(await send({ url: `${address}/text` })).toMatchObject({ status: 404, body: '没有' })
  await expect(send({ url: `${address}/slow`, timeout: 100 })).rejects.toThrow(/timeout/)
  // This fails long before the default timeout of 60 seconds, so the message carries the error of
  // `fetch` instead.
  await expect(send({ url: 'http://127.0.0.1:1' })).rejects.toThrow(TransportError)
  await expect(send({ url: 'http://127.0.0.1:1' })).rejects.not.toThrow(/timeout/)
})

test('a download is a temporary file, and none when the server refuses', async () => {
  const { status, path } = await download(`${address}/pictures/%E7%8C%AB.png?size=1`)
  expect(status).toBe(200)
  // The name comes from the decoded path without its query: "/pictures/猫.png" is cut to "猫.png",
  // behind a random id.
  expect(path).toMatch(/^\/_temp\/\w+\/猫\.png$/)
  expect(await (await readFile(path))?.text()).toContain('/pictures/')
  expect(await download(`${address}/text`)).toEqual({ status: 404, path: '' })
})
