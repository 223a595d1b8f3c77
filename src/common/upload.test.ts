/*
 * Follows a file from the request for a ticket through the form upload to its public address, with
 * both network steps mocked. By default both succeed, and a test overrides a single answer to
 * break one step. The files are written through the platform's file layer, so their size and name
 * are read as in the app.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { writeFile } from '@/platform/files'
import { uploadForm } from '@/platform/http'
import { type ApiResult, request } from './request'
import { uploadFile } from './upload'

vi.mock('@/platform/http', () => ({ uploadForm: vi.fn() }))
vi.mock('./request', () => ({ request: vi.fn() }))

const url = 'https://cdn.example.com/a.png'
/**
 * The ticket's `record_id` is a number here, but a form field is text: it must arrive as "5".
 */
const ticket = { upload_url: 'https://up.example.com', token: 't', key: 'a.png', record_id: 5 }

beforeEach(() => {
  vi.mocked(request).mockResolvedValue({ ok: true, data: ticket } as ApiResult)
  vi.mocked(uploadForm).mockResolvedValue({ status: 200, body: { code: 0, url } })
})

test('a file goes up with a ticket of its own and gets a public address', async () => {
  // The name ends in JPG, yet the ticket asks for png: without a `fileType` the default counts,
  // not the name. The size 5 is that of the content.
  const file = await writeFile(new Blob(['12345']), 'photo.JPG')
  expect(await uploadFile({ file, scene: 'notebook' })).toBe(url)
  expect(vi.mocked(request).mock.lastCall?.[0].data).toEqual({
    file_type: 'png',
    scene: 'notebook',
    size: 5,
    is_temp: 0,
  })
  const fields = { fileName: 'a.png', token: 't', key: 'a.png', 'x:id': '5' }
  expect(uploadForm).toHaveBeenCalledWith({ url: ticket.upload_url, file, fields })

  // An empty `fileType` takes the ending of the name, in lower case.
  await uploadFile({ file, scene: '自定义工具', fileType: '', is_temp: 1 })
  expect(vi.mocked(request).mock.lastCall?.[0].data).toMatchObject({ file_type: 'jpg', is_temp: 1 })
})

test('every failure is null', async () => {
  const file = await writeFile(new Blob(['1']), 'a.png')
  const upload = () => uploadFile({ file, scene: 'notebook' })
  // Without a readable file the upload ends before a ticket is asked for.
  expect(await uploadFile({ file: '/_files/gone/a.png', scene: 'notebook' })).toBeNull()
  // Each reply breaks one condition: the status, the code, the address, and the form of the body.
  // A plain string has no `code`, so it fails without throwing.
  for (const reply of [
    { status: 500, body: { code: 0, url } },
    { status: 200, body: { code: 1, url } },
    { status: 200, body: { code: 0 } },
    { status: 200, body: 'not json' },
  ]) {
    vi.mocked(uploadForm).mockResolvedValueOnce(reply)
    expect(await upload()).toBeNull()
  }
  // A rejected upload is caught and gives null like the rest.
  vi.mocked(uploadForm).mockRejectedValueOnce(new Error('timeout'))
  expect(await upload()).toBeNull()
  // Without a ticket there is no address to send the file to.
  vi.mocked(request).mockResolvedValueOnce({ ok: false, code: 403 } as ApiResult)
  expect(await upload()).toBeNull()
})
