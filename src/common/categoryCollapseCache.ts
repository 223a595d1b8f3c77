import { storage } from '@/platform/storage'

const KEY = 'app_category_collapse'

type Id = number | string
/** By the category's id. */
type Collapsed = Record<string, boolean>

function getAllState(): Collapsed {
  const stored = storage.get<Collapsed>(KEY)
  return stored instanceof Object && !Array.isArray(stored) ? stored : {}
}

/** Which cards of the category page the user has folded. */
export const categoryCollapseCache = {
  getState: (id: Id) => getAllState()[id] ?? false,

  setState: (id: Id, collapsed: boolean) => storage.set(KEY, { ...getAllState(), [id]: collapsed }),

  /** Forgets the categories that are not among these. */
  purgeStaleIds(ids: Id[]): void {
    const known = new Set(ids.map(String))
    const stored = Object.entries(getAllState())
    const kept = stored.filter(([id]) => known.has(id))
    if (kept.length < stored.length) void storage.set(KEY, Object.fromEntries(kept))
  },
}
