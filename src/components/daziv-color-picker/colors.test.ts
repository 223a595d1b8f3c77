/*
 * Pins down the reckoned colours at the ends and in the middle of the series, the conversion from
 * hue, and the forms of a result.
 */
import { expect, it } from 'vitest'
import { COLOR_SERIES, colorList, hsvToRgb, pickResult, rgbText } from './colors'

// Places 0 and 119 are the first and last of 12 by 10 swatches. Red at 0 has light 0.2, which
// gives 51, and pale 0.2 * 1.4 * 0.5 = 0.14, which gives 36.
it.each([
  ['随机色', 0, 0, 'rgb(128, 181, 195)'],
  ['随机色', 119, 999, 'rgb(5, 249, 20)'],
  ['黑白灰', 0, 0, 'rgb(0, 0, 0)'],
  ['黑白灰', 119, 0, 'rgb(255, 255, 255)'],
  ['红色', 0, 0, 'rgb(51, 36, 36)'],
  ['红色', 119, 0, 'rgb(255, 179, 179)'],
  ['橙色', 0, 0, 'rgb(102, 48, 20)'],
  ['橙色', 60, 0, 'rgb(231, 77, 0)'],
  ['橙色', 119, 0, 'rgb(255, 238, 204)'],
  ['黄色', 119, 0, 'rgb(247, 255, 204)'],
])('%s has in place %i with offset %i the colour %s', (name, index, offset, color) => {
  const series = COLOR_SERIES.find((one) => one.name === name) as (typeof COLOR_SERIES)[0]
  expect(rgbText(colorList(series, offset)[index])).toBe(color)
})

it('finds the colour of a hue', () => {
  const hues = [0, 60, 120, 180, 240, 300].map((hue) => hsvToRgb(hue, 1, 1).join())
  expect(hues).toEqual(['255,0,0', '255,255,0', '0,255,0', '0,255,255', '0,0,255', '255,0,255'])
  // Without saturation or without brightness the hue no longer matters: white and black.
  expect([hsvToRgb(200, 0, 1), hsvToRgb(200, 1, 0), hsvToRgb(30, 0.5, 0.8)].join(' ')).toBe(
    '255,255,255 0,0,0 204,153,102',
  )
})

it('answers a colour in three forms, of which the hex form has no opacity', () => {
  expect(pickResult([0, 10, 255], 0.55)).toEqual({
    color: 'rgba(0, 10, 255, 0.55)',
    rgba: { r: 0, g: 10, b: 255, a: 0.55 },
    hex: '#000aff',
  })
})
