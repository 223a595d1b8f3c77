/*
 * Checks how moving a favourite and loading the list get along, on a real table filled with a, b
 * and c before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { favoriteToolService } from '@/common/favoriteToolService'
import { localDb } from '@/database'
import { useFavorites } from './favorites'

vi.spyOn(console, 'warn').mockImplementation(() => {})

beforeEach(async () => {
  await localDb.remove('home_favorite_tool', { where: [] })
  for (const name of ['a', 'b', 'c']) await favoriteToolService.addFavoriteTool({ name, path: `/${name}` })
})

async function open() {
  const favorites = useFavorites()
  await favorites.load()
  return { ...favorites, order: () => favorites.tools.value.map(({ name }) => name).join('') }
}

test('an order that cannot be written gives way to the written one', async () => {
  const { move, order } = await open()
  vi.spyOn(favoriteToolService, 'updateToolsSort').mockResolvedValueOnce({ success: false, message: '' })
  const moving = move(0, 2)
  // Looked at before `moving` is awaited: the new order shows at once, while the refused write is
  // still under way.
  expect(order()).toBe('bca')
  expect(await moving).toBe(false)
  expect(order()).toBe('abc')
})

test('a list read before a move does not undo it', async () => {
  const { load, move, order } = await open()
  // Without a new version `load` would return early and there would be no reading for the move to
  // overtake.
  favoriteToolService.bumpVersion()
  const reading = load()
  await Promise.all([reading, move(2, 0)])
  expect(order()).toBe('cab')
})
