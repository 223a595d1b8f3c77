import { computed, ref, watch } from 'vue'
import { useRecords } from '@/common/useRecords'
import type { DbResult } from '@/database'
import {
  ensureSiteTypes,
  FALLBACK_TYPE,
  listSites,
  type SiteBookmark,
  type SiteBookmarkType,
  sortSites,
  sortSiteTypes,
} from './siteBookmarkStore'

/** In place of a type's name. It is empty, as no name is. */
export const ALL_TYPES = ''

interface Collection {
  types: SiteBookmarkType[]
  sites: SiteBookmark[]
}

const idsOf = (rows: { _cid: string }[]) => rows.map(({ _cid }) => _cid)

/** The whole list, in which the given sites have taken the places that they held, in their new order. */
function inTheirPlaces(all: SiteBookmark[], ordered: SiteBookmark[]): SiteBookmark[] {
  const moved = new Set(idsOf(ordered))
  let next = 0
  return all.map((site) => (moved.has(site._cid) ? ordered[next++] : site))
}

async function readAll() {
  const [types, sites] = await Promise.all([ensureSiteTypes(), listSites()])
  if (!types.ok || !sites.ok) return { ok: false } as const
  return { ok: true, data: { types: types.data, sites: sites.data } } as const
}

/** The user's websites as the grid shows them: those of the selected type that fit the search. */
export function useSites() {
  const { data, status, reload: loadData } = useRecords<Collection>(readAll, { types: [], sites: [] })
  const types = computed(() => data.value.types)
  const sites = computed(() => data.value.sites)
  const currentType = ref(ALL_TYPES)
  const keyword = ref('')

  const words = computed(() => keyword.value.trim().toLowerCase())
  const visibleSites = computed(() =>
    sites.value.filter(
      ({ name, url, type }) =>
        (currentType.value === ALL_TYPES || type === currentType.value) &&
        [name, url].some((text) => text?.toLowerCase().includes(words.value)),
    ),
  )

  /** Where a site goes that the user adds now. */
  const defaultTypeName = computed(() => currentType.value || types.value[0]?.name || FALLBACK_TYPE)

  watch(
    [types, currentType],
    () => {
      if (!types.value.some(({ name }) => name === currentType.value)) currentType.value = ALL_TYPES
    },
    { flush: 'sync' },
  )

  /** The new order shows at once; whether it could be written or not, the written one follows. */
  async function reorder(shown: Partial<Collection>, writing: Promise<DbResult<unknown>>): Promise<boolean> {
    data.value = { ...data.value, ...shown }
    const { ok } = await writing
    await loadData()
    return ok
  }

  const orderTypes = (types: SiteBookmarkType[]) => reorder({ types }, sortSiteTypes(idsOf(types)))

  /** Numbered by themselves, the matches of a search would jump before all that it hides. */
  function orderSites(ordered: SiteBookmark[]) {
    const all = inTheirPlaces(sites.value, ordered)
    return reorder({ sites: all }, sortSites(idsOf(words.value ? all : ordered)))
  }

  return { types, sites, visibleSites, currentType, defaultTypeName, keyword, status, loadData, orderTypes, orderSites }
}
