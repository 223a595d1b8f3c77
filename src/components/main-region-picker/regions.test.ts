/*
 * Looks up places in the real region data: name parts become three indexes, and `regionLists`
 * turns these back into names to compare.
 */
import { expect, it } from 'vitest'
import { findRegion, regionLists } from './regions'
import data from './regions.json'

const names = (selected: number[]) =>
  regionLists(data, selected).map((places, column) => places[selected[column]]?.name)

// A part that no name contains falls back to index 0, and so does an empty one, since every name
// contains "".
it.each([
  [
    ['广东', '深圳', '南山'],
    ['广东省', '深圳市', '南山区'],
  ],
  [['江苏省'], ['江苏省', '南京市', '玄武区']],
  [
    ['浙江', '没有'],
    ['浙江省', '杭州市', '上城区'],
  ],
  [
    ['没有', '', '东城'],
    ['北京市', '北京市', '东城区'],
  ],
  [
    ['吉林', '吉林', '船营'],
    ['吉林省', '吉林市', '船营区'],
  ],
])('%j leads to %j', (parts, found) => {
  expect(names(findRegion(data, parts))).toEqual(found)
})

it('has every place of China once, under its code', () => {
  const areas = data.flatMap((province) => province.city.flatMap((city) => city.area))
  expect(data.length).toBe(34)
  // A set drops repeated codes, so equal sizes mean that no code occurs twice.
  expect(new Set(areas.map((area) => area.id)).size).toBe(areas.length)
  expect(areas.find((area) => area.id === '440305')?.name).toBe('南山区')
  expect(areas.filter((area) => !/^\d{6}$/.test(area.id) || !area.name)).toEqual([])
})

it('offers nothing below a province without cities', () => {
  // The province has no city at index 0, so the areas fall back to an empty list too.
  expect(regionLists([{ name: '岛', city: [] }], [0, 0, 0]).slice(1)).toEqual([[], []])
})
