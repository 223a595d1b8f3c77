import { ref, shallowRef } from 'vue'
import { type FavoriteTool, favoriteToolService } from '@/common/favoriteToolService'
import { readPage1Cache, writePage1Cache } from '@/common/page1Cache'
import { withMove } from '@/components/drag-order'

/** What was shown last, for the next start to begin with while the database still opens. */
const LAST_SHOWN = 'page_cache_favorites'

/** The user's favourite tools as they are on screen. */
export function useFavorites() {
  const tools = shallowRef(readPage1Cache<FavoriteTool>(LAST_SHOWN) ?? [])
  const status = ref<'loading' | 'empty' | 'error'>('loading')
  let shownVersion = -1
  let moves = 0

  function show(list: FavoriteTool[]) {
    tools.value = list
    writePage1Cache(LAST_SHOWN, list)
  }

  /** Each time the page is shown; reads only what has changed. A list that cannot be read leaves the one on screen. */
  async function load(): Promise<void> {
    const version = favoriteToolService.getVersion()
    if (version === shownVersion) return
    status.value = 'loading'
    const movesBefore = moves
    const found = await favoriteToolService.loadFavoriteTools()
    status.value = found.success ? 'empty' : 'error'
    if (!found.success) return
    // What the user has ordered meanwhile is newer.
    if (moves !== movesBefore) return load()
    shownVersion = version
    show(found.data)
  }

  /** Shows the new order at once. Answers whether it could be written; if not, the written one is back on screen. */
  async function move(from: number, to: number): Promise<boolean> {
    moves++
    const list = withMove(tools.value, from, to)
    show(list)
    const saved = await favoriteToolService.updateToolsSort(list.map(({ _cid }, sort) => ({ id: _cid, sort })))
    if (saved.success) return true
    shownVersion = -1
    await load()
    return false
  }

  return { tools, status, load, move }
}
