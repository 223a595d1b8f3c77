/*
 * Checks the layout of the favourites by worked numbers, and that finding a place under a point
 * undoes the drawing of it.
 */
import { expect, test } from 'vitest'
import { gridFor, placeAt, placesOf, pointOf } from './grid'

const phone = { width: 375, height: 555, above: 0, below: 0 }

test('a page holds as many lines as fit above its dots, whatever lies over it for a while', () => {
  // At 375 px a unit is 0.5 px: margins of 12 leave 351 / 4 = 87.75 a column, and an icon of 52
  // plus 43 makes 95.
  expect(gridFor(phone, 19)).toMatchObject({ columns: 4, lines: 5, width: 87.75, height: 95, left: 12 })
  const small = { ...phone, height: 500 }
  // 19 tools and the adding tile fill one page of 500 / 95 = 5 lines; one more needs dots, and 472
  // / 95 leaves 4.
  expect([19, 20].map((count) => gridFor(small, count).lines)).toEqual([5, 4])
  expect(gridFor({ ...phone, above: 24, below: 78 }, 20)).toMatchObject({ lines: 5, height: 90.6, top: 24 })
  expect([600, 820].map((width) => gridFor({ ...phone, width }, 0).columns)).toEqual([5, 6])
  expect(gridFor({ ...phone, height: 60 }, 40).lines).toBe(1)
})

test('a tile is found under the finger where it is drawn', () => {
  const grid = gridFor({ ...phone, above: 24 }, 50)
  for (const place of [0, 3, 4, 19, 20, 39]) {
    const { x, y } = pointOf(grid, place)
    const page = Math.floor(place / placesOf(grid))
    const corners = [1, -1].map((inset) =>
      (inset > 0 ? [x, y] : [x + grid.width, y + grid.height]).map((n) => n + inset),
    )
    for (const [cornerX, cornerY] of corners) {
      // `pointOf` counts x on across pages, `placeAt` wants it within one.
      expect(placeAt(grid, cornerX - page * phone.width, cornerY)).toBe(place % placesOf(grid))
    }
  }
  expect([placeAt(grid, 5, 100), placeAt(grid, 370, 100), placeAt(grid, 100, 20)]).toEqual([
    undefined,
    undefined,
    undefined,
  ])
})
