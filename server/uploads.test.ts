/*
 * Tests uploads through the app's HTTP routes: a ticket is asked for, a file is posted with it,
 * and the stored file is read back by its URL. The clock is moved by hand to reach the ends of
 * tickets, temporary files and backup days. Steps build on the ones before them, so their order
 * within a test matters.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { startApp, type Ticket } from './testApp.ts'

// Only `Date` is faked; real timers keep running, so file and request work can finish.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

const DAY = 24 * 60 * 60_000
/**
 * The first four bytes are the signature `fileType` looks for; the rest is filler.
 */
const PNG = new Uint8Array([0x89, 0x50, 0x4e, 0x47, 1, 2, 3])

test('a ticket stores one file of the announced kind, and ends by itself', async () => {
  const { app, call, signUp, upload } = startApp()
  const token = (await signUp('uploader')).access_token
  const ticket = async (details: object = {}) =>
    (await call<Ticket>('/api/v1/file/getToken', { token, body: { file_type: 'png', scene: 'diary', ...details } }))
      .data

  expect((await call('/api/v1/file/getToken', { body: { file_type: 'png' } })).code).toBe(402)
  // 2 ** 30 bytes is 1 GiB, above the 20 MiB that `SIZE_LIMITS` gives a file.
  expect((await call('/api/v1/file/getToken', { token, body: { size: 2 ** 30 } })).code).toBe(403)

  const first = await ticket()
  // Both uploads race for one ticket. `store` marks it used before writing the file, so just one
  // gets through; which one is open, hence the sorted statuses and the search for the winner.
  const both = await Promise.all([upload(first, PNG), upload(first, PNG)])
  expect(both.map(({ status }) => status).sort()).toEqual([200, 403])
  const { code, url } = await both[both[0].ok ? 0 : 1].json()
  expect(code).toBe(0)
  const stored = await app.request(url)
  expect(stored.headers.get('Content-Type')).toBe('image/png')
  expect(new Uint8Array(await stored.arrayBuffer())).toEqual(PNG)

  // These bytes match no signature, so the type is `bin`, which can't stand for the announced
  // picture.
  expect((await upload(await ticket(), '<script>alert(1)</script>')).status).toBe(403)
  expect((await upload({ ...(await ticket()), token: 'guessed' }, PNG)).status).toBe(403)

  const late = await ticket()
  // A day / 24 is one hour, well past the ten minutes a ticket lasts.
  vi.setSystemTime(Date.now() + DAY / 24)
  expect((await upload(late, PNG)).status).toBe(403)

  const passing = await (await upload(await ticket({ is_temp: 1 }), PNG)).json()
  expect((await app.request(passing.url)).status).toBe(200)
  vi.setSystemTime(Date.now() + 2 * DAY)
  // Expired files are removed when a ticket is issued, so this request makes the temporary file
  // go, while the lasting one stays.
  await call('/api/v1/file/getToken', { token: (await signUp('nextone')).access_token, body: {} })
  expect((await app.request(passing.url)).status).toBe(404)
  expect((await app.request(url)).status).toBe(200)
})

interface Backup {
  create_time: number
  file_size: number
  backup_url: string
}

test('backups: one a day, newest first, each user sees his own', async () => {
  const { app, call, signUp, upload } = startApp()
  const token = (await signUp('keeper01')).access_token
  const other = (await signUp('keeper02')).access_token
  const ticket = () => call<Ticket>('/api/v1/backup/token', { token, body: { backup_type: 'manual' } })

  // The refused upload uses up its ticket but stores nothing, so the next ticket of the same day
  // is still granted.
  expect((await upload((await ticket()).data, 'no document')).status).toBe(403)
  expect((await upload((await ticket()).data, '{"version":"3.0"}')).status).toBe(200)
  expect(await ticket()).toMatchObject({ code: 400, msg: expect.stringContaining('今天') })
  expect((await call<object>('/api/v1/backup/check-today', { token })).data).toMatchObject({ has_today_backup: true })

  vi.setSystemTime(Date.now() + DAY)
  // Signing up again serves as a login on the new day; its refresh token is then traded for the
  // access token used below.
  const { refresh_token } = await signUp('keeper01')
  const next = (await call<{ access_token: string }>('/api/v1/user/refreshToken', { body: { refresh_token } })).data
    .access_token
  const second = await call<Ticket>('/api/v1/backup/token', { token: next, body: {} })
  await upload(second.data, '{"version":"3.0","day":2}')

  const { list } = (await call<{ list: Backup[] }>('/api/v1/backup/list?page=1&page_size=10', { token: next })).data
  // These are the byte lengths of the two documents, 25 for the one with `day` and 17 for the
  // first, so they also prove the order.
  expect(list.map(({ file_size }) => file_size)).toEqual([25, 17])
  expect(await (await app.request(list[0].backup_url)).json()).toEqual({ version: '3.0', day: 2 })

  // Goes back to the day on which the token of `other` was issued.
  vi.setSystemTime(Date.now() - DAY)
  expect((await call<{ list: Backup[] }>('/api/v1/backup/list', { token: other })).data.list).toEqual([])
})
