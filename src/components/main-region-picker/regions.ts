interface Area {
  name: string
  /** The area's code. */
  id: string
}

interface City {
  name: string
  area: Area[]
}

export interface Province {
  name: string
  city: City[]
}

export type RegionData = Province[]

export interface RegionPickResult {
  /** The names, joined. */
  value: string
  /** The area's code; empty when no area is asked for. */
  code: string
}

/** What the three wheels offer at a selection [province, city, area]. */
export function regionLists(regions: RegionData, [province, city]: number[]): [Province[], City[], Area[]] {
  const cities = regions[province]?.city ?? []
  return [regions, cities, cities[city]?.area ?? []]
}

/** The first province, city and area whose names contain the given parts; the first one at all where none does. */
export function findRegion(regions: RegionData, parts: string[]): number[] {
  const find = (places: { name: string }[], part = '') =>
    Math.max(
      0,
      places.findIndex((place) => place.name.includes(part)),
    )
  const province = find(regions, parts[0])
  const city = find(regionLists(regions, [province, 0])[1], parts[1])
  return [province, city, find(regionLists(regions, [province, city])[2], parts[2])]
}
