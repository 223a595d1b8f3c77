/*
 * Drives the long-press menu, sharing and the way to the group page with dialogs and page changes
 * mocked, while the favourites really are stored. `choose` decides in advance which entry the menu
 * will answer, and `told` hands over the toasts shown since it was last asked. Favourites are not
 * reset between tests, so each test that adds the tool also removes it again; the next one relies
 * on that.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { actionSheet, modal, toast } from '@/platform/dialogs'
import { openPage } from '@/platform/pages'
import { settings } from '@/platform/settings'
import { favoriteToolService } from './favoriteToolService'
import { shareData } from './share'
import { type MenuPlace, openGroupSelect, shareTool, toolLongPressMenu } from './toolInteraction'

vi.mock('@/platform/dialogs', () => ({
  actionSheet: vi.fn(),
  // `loading` must return a function, because the callers close the indicator by calling it.
  loading: () => () => {},
  modal: vi.fn(async () => true),
  toast: vi.fn(),
}))
vi.mock('@/platform/pages', () => ({ openPage: vi.fn() }))
// Only `shareData` is replaced; the links are still built by the real `shareLink`.
vi.mock('./share', async (original) => ({ ...(await original<object>()), shareData: vi.fn() }))

const TOOL = { id: 1, name: '待办', page_path: '/tools/Todo/Todo', description: '一件一件做' }

beforeEach(() => vi.clearAllMocks())

/**
 * `splice` empties the record while reading it, so a toast is never reported twice.
 */
const told = () => vi.mocked(toast).mock.calls.splice(0)

function choose(index: number, place?: MenuPlace) {
  vi.mocked(actionSheet).mockResolvedValueOnce(index)
  return toolLongPressMenu(TOOL, place)
}

test('the menu makes a tool a favourite, and no favourite again after a question', async () => {
  await choose(0)
  expect(told()).toEqual([['已添加到收藏', { icon: undefined }]])
  vi.mocked(modal).mockResolvedValueOnce(false)
  await choose(0)
  // The first argument of each call is the list of labels, and its first label shows whether the
  // tool was a favourite when the menu opened.
  expect(vi.mocked(actionSheet).mock.calls.map(([[first]]) => first)).toEqual(['添加收藏', '取消收藏'])
  expect(vi.mocked(modal).mock.lastCall).toEqual([{ title: '确认取消收藏', content: '确定要取消收藏"待办"吗?' }])
  // After a declined question nothing is told, and the tool is still a favourite for the next
  // step.
  expect(told()).toEqual([])
  await choose(0)
  expect(told()).toEqual([['已取消收藏', { icon: 'success' }]])
  // -1 picks no entry, but the labels were built before that and show that the removal took
  // effect.
  await choose(-1)
  expect(vi.mocked(actionSheet).mock.lastCall?.[0][0]).toBe('添加收藏')
})

test('a favourite that another page removed meanwhile is told as such, in the words of the place', async () => {
  const place: MenuPlace = { addedIcon: 'success', questionMark: '？', goneText: '该工具未收藏' }
  // Removes the favourite while the menu is open, then picks the first entry, which still offers
  // the removal.
  const removeMeanwhile = async () => {
    const { _cid = '' } = await favoriteToolService.checkPathIsFavorite(TOOL.page_path)
    await favoriteToolService.removeFavoriteTool(_cid)
    return 0
  }
  await choose(0, place)
  vi.mocked(actionSheet).mockImplementationOnce(removeMeanwhile)
  await toolLongPressMenu(TOOL, place)
  // With `goneText` the check comes before the question. Without it, as below, the question is
  // asked first and the missing record is noticed afterwards.
  expect(told()).toEqual([['已添加到收藏', { icon: 'success' }], ['该工具未收藏']])

  await choose(0)
  vi.mocked(actionSheet).mockImplementationOnce(removeMeanwhile)
  await toolLongPressMenu(TOOL)
  expect(told().at(-1)).toEqual(['未找到收藏记录'])
})

test('a tool is shared by a link that opens it anywhere', async () => {
  settings.WEB_EDITION_URL = 'https://web.test'
  // The third tool has no path: it leads to a toast and shares nothing.
  for (const tool of [TOOL, { path: 'http://a.test/x' }, { name: '无' }]) await shareTool(tool)
  expect(vi.mocked(shareData).mock.calls).toEqual([
    ['【待办】\n一件一件做\n\n快来试试这个工具吧👉 https://web.test/#/tools/Todo/Todo'],
    ['【实用工具】\n\n快来试试这个工具吧👉 http://a.test/x'],
  ])
  expect(told()).toEqual([['工具路径不存在']])
})

test('tools travel whole to the choice of a group', async () => {
  // These characters have a meaning of their own in a query and would cut the JSON short if it
  // were not encoded.
  const tool = { name: 'a&b=c?中文%', path: '/a?b=1' }
  await openGroupSelect(tool)
  await openGroupSelect([tool])
  const queries = vi.mocked(openPage).mock.calls.map(([url]) => new URLSearchParams(url.split('?')[1]))
  expect(queries.map((query) => Object.fromEntries(query))).toEqual([
    { tool: JSON.stringify(tool) },
    { tools: JSON.stringify([tool]) },
  ])
})
