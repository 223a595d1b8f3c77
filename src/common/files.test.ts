/*
 * Checks opening documents and saving to the album as on an Android phone. Toasts, downloads and
 * the phone's shell are mocked, while files and storage are not, so what gets cached in one step
 * is found by the next. Every mocked download therefore writes a file that exists.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { PhoneShell } from '@/platform/device/shell'
import { toast } from '@/platform/dialogs'
import { removeFile, writeFile } from '@/platform/files'
import { download } from '@/platform/http'
import { settings } from '@/platform/settings'
import { storage } from '@/platform/storage'
import { saveImage, saveVideo } from './album'
import { openFile } from './openFile'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn(), modal: vi.fn() }))
vi.mock('@/platform/http', () => ({ download: vi.fn() }))

const shell = {
  info: { apiLevel: 33 },
  openDocument: vi.fn(async (_: Blob, _name: string) => true),
  saveToAlbum: vi.fn(async (_: Blob, _name: string) => true),
}
const told = () => vi.mocked(toast).mock.calls.map(([text]) => text)

beforeEach(() => {
  // Forgets the recorded calls but keeps what the shell's functions answer.
  vi.clearAllMocks()
  settings.PLATFORM = 'android'
  globalThis.appShell = shell as unknown as PhoneShell
  vi.mocked(download).mockImplementation(async () => {
    return { status: 200, path: await writeFile(new Blob(['text']), 'x', { temporary: true }) }
  })
})

// Settings and the global shell are shared state, so both are put back.
afterEach(() => {
  settings.PLATFORM = 'web'
  globalThis.appShell = undefined
})

test('a document is loaded once, and again when its file is gone', async () => {
  const document = { downloadUrl: 'https://example.com/a', name: '说明.pdf' }
  await openFile(document)
  expect(told()).toEqual(['开始下载文件...', '文件下载完成'])
  await openFile(document)
  // The second opening was served from the file kept by the first.
  expect(download).toHaveBeenCalledOnce()
  expect(shell.openDocument.mock.calls.map(([, name]) => name)).toEqual(['说明.pdf', '说明.pdf'])

  // Deletes the file but leaves its entry in `file_cache`, so the next opening has to notice that
  // the path leads nowhere.
  await removeFile(Object.values(storage.get<Record<string, string>>('file_cache') ?? {})[0])
  vi.mocked(download).mockResolvedValueOnce({ status: 404, path: '' })
  await openFile(document)
  expect(told().at(-1)).toBe('文件下载失败')
  await openFile(document)
  // Two openings before, none for the 404, one after the download works again.
  expect(shell.openDocument).toHaveBeenCalledTimes(3)
})

test('pictures and videos reach the album from wherever they are', async () => {
  expect(await saveImage('data:image/png;base64,aGVsbG8=')).toBe(true)
  expect(await (await shell.saveToAlbum.mock.calls[0][0]).text()).toBe('hello')
  expect(await saveImage('https://example.com/a.png', false)).toBe(true)
  expect(await saveVideo(await writeFile(new Blob(['v']), 'v.mp4'))).toBe(true)
  // Three saves but one toast: the second picture was told to be silent by `false`, and the video
  // says nothing.
  expect(told()).toEqual(['已保存到相册'])

  vi.mocked(download).mockRejectedValueOnce(new Error('offline'))
  expect(await saveVideo('https://example.com/v.mp4')).toBe(false)
  expect(await saveVideo('data:video/mp4;base64,aGVsbG8=')).toBe(false)
  expect(await saveImage('')).toBe(false)
  // Still the three from above: a failed download, a video as data URL and an empty source never
  // reach the shell.
  expect(shell.saveToAlbum).toHaveBeenCalledTimes(3)
})
