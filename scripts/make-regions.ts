/** Makes the list of provinces, cities and areas: run `npx tsx scripts/make-regions.ts`. */
import { copyFileSync, writeFileSync } from 'node:fs'
import { load, published } from './published.ts'

const FOLDER = 'src/components/main-region-picker'
const PACKAGE = '@vant/area-data@2.1.0'

type Names = Record<string, string>

const { areaList } = await load<{ areaList: Record<'province_list' | 'city_list' | 'county_list', Names> }>(PACKAGE)

/** Codes are built as "PPCCAA"; those of the units below one begin like it. */
const below = (names: Names, start: string) => Object.entries(names).filter(([code]) => code.startsWith(start))

const regions = Object.entries(areaList.province_list).map(([province, name]) => ({
  name,
  city: below(areaList.city_list, province.slice(0, 2)).map(([city, name]) => ({
    name,
    area: below(areaList.county_list, city.slice(0, 4)).map(([id, name]) => ({ name, id })),
  })),
}))
const lines = regions.map((province) => JSON.stringify(province)).join(',\n')
writeFileSync(`${FOLDER}/regions.json`, `[\n${lines}\n]\n`)
copyFileSync(`${published(PACKAGE)}/LICENSE`, `${FOLDER}/LICENSE-regions.txt`)
