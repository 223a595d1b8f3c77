/*
 * Runs openUrl and openTool with windows, pages, dialogs and the server request mocked, while
 * settings, storage and the tool history are the real modules. Openings succeed by default, and a
 * test overrides the ones it wants to fail. What the user was told and which pages were asked for
 * is read back from the mocks' calls, so order and number count too.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { openScheme, openWindow } from '@/platform/device/external'
import { modal, toast } from '@/platform/dialogs'
import { openPage } from '@/platform/pages'
import { settings } from '@/platform/settings'
import { storage } from '@/platform/storage'
import { openTool } from './openTool'
import { openUrl } from './openUrl'
import { request } from './request'
import { listToolHistory } from './toolHistory'

// Vitest hoists these calls above the imports, so the code under test already loads the mocked
// modules.
vi.mock('@/platform/device/external', () => ({ openScheme: vi.fn(), openWindow: vi.fn() }))
vi.mock('@/platform/dialogs', () => ({ modal: vi.fn(), toast: vi.fn() }))
vi.mock('@/platform/pages', () => ({ openPage: vi.fn() }))
vi.mock('./request', () => ({ request: vi.fn() }))

const channel = { emit: vi.fn() }
const told = () => vi.mocked(toast).mock.calls.map(([text]) => text)
const opened = () => vi.mocked(openPage).mock.calls.map(([url]) => url)

beforeEach(() => {
  vi.clearAllMocks()
  // Set anew for each test, because an earlier one may have left an answer that means failure.
  vi.mocked(openPage).mockResolvedValue({ ok: true, channel } as never)
  vi.mocked(openWindow).mockResolvedValue(true)
  vi.mocked(openScheme).mockResolvedValue(true)
})

afterEach(async () => {
  // Settings and storage outlive a test, so the platform and the stored switch go back to what the
  // next one expects.
  settings.PLATFORM = 'web'
  await storage.remove('app_settings_app_system_open_url')
})

const IN_APP = '/pages/browser/browser?url=https%3A%2F%2Fexample.com%2F%3Fa%3D1'

test('the web opens a window, and the in-app page when the browser blocks it', async () => {
  expect(await openUrl('example.com/?a=1')).toBe(true)
  expect(openWindow).toHaveBeenCalledWith('https://example.com/?a=1')
  expect(openPage).not.toHaveBeenCalled()

  vi.mocked(openWindow).mockResolvedValue(false)
  expect(await openUrl('example.com/?a=1')).toBe(true)
  expect(opened()).toEqual([IN_APP])
  expect(channel.emit).toHaveBeenCalledWith('openweb', { url: 'https://example.com/?a=1' })
})

test('a phone keeps web pages in the app, unless the caller or the setting wants them outside', async () => {
  settings.PLATFORM = 'android'
  await openUrl('example.com/?a=1')
  expect(opened()).toEqual([IN_APP])
  expect(openWindow).not.toHaveBeenCalled()
  await openUrl('example.com', 1)
  await storage.set('app_settings_app_system_open_url', true)
  await openUrl('example.com')
  // One window comes from the openType of 1, the other from the stored setting; the single page is
  // still that of the first call.
  expect(openWindow).toHaveBeenCalledTimes(2)
  expect(opened()).toHaveLength(1)
})

test('what cannot be opened is told and answered with false', async () => {
  vi.mocked(openScheme).mockResolvedValue(false)
  expect(await openUrl('tel:10086')).toBe(false)
  // The script address comes out of normalizeWebUrl empty, hence the message about an empty
  // address.
  expect(await openUrl('javascript:alert(1)')).toBe(false)
  vi.mocked(openWindow).mockResolvedValue(false)
  vi.mocked(openPage).mockResolvedValue({ ok: false, reason: 'failed' })
  // On the web the blocked window is not reported, only the failure of the page tried after it.
  expect(await openUrl('example.com')).toBe(false)
  expect(told()).toEqual(['未找到可打开该链接的应用', '链接地址为空', '打开网页失败，请稍后重试'])
})

test('a tool opens by any of its shapes and is remembered, and its use is counted by a number only', async () => {
  // An empty page_path gives way to path, and a missing id to tool_id.
  openTool({ page_path: '', path: '/tools/Days/Days?x=1', tool_id: 7 })
  openTool({ page_path: 'https://example.com/a', title: '天气', name: 'x', id: '12' })
  // The tool still opens, but an id that is not all digits is not sent to the server. The 0 below
  // is falsy, so it is passed over and not counted either.
  openTool({ path: '/tools/Todo/Todo', id: '../user/logout' })
  openTool({ path: '/tools/Todo/Todo', tool_id: 0 })
  openTool({ name: 'nowhere' })
  expect(opened()).toEqual([
    '/tools/Days/Days?x=1',
    '/pages/browser/browser?url=https%3A%2F%2Fexample.com%2Fa&title=%E5%A4%A9%E6%B0%94',
    '/tools/Todo/Todo',
    '/tools/Todo/Todo',
  ])
  expect(vi.mocked(request).mock.calls.map(([{ url }]) => url)).toEqual([
    '/api/v1/tool/record/7',
    '/api/v1/tool/record/12',
  ])
  // openTool does not wait for the history, hence the polling. The tool without a path returns
  // before it gets there.
  await vi.waitFor(async () => expect(await listToolHistory()).toHaveLength(3))
  expect(told()).toEqual(['工具路径不存在'])
})

test('a tool this version does not know leads to the official site', async () => {
  vi.mocked(openPage).mockResolvedValue({ ok: false, reason: 'unknown' })
  vi.mocked(modal).mockResolvedValue(true)
  // A path outside /tools brings no question, so the one dialog belongs to the call below.
  openTool({ path: '/pages/unknown/unknown' })
  openTool({ path: '/tools/New/New' })
  await vi.waitFor(() => expect(openWindow).toHaveBeenCalledExactlyOnceWith(settings.OFFICIAL_SITE_URL))
  expect(modal).toHaveBeenCalledOnce()
})
