/*
 * Checks loading and searching together on the actual font names and word list, without mocks, so
 * the expected names depend on what those two hold.
 */
import { expect, it } from 'vitest'
import { loadIcons, loadWords, searchIcons } from './icons'

it('finds icons by what they show, in English and Chinese, each drawing once', async () => {
  const icons = await loadIcons()
  const words = await loadWords()
  const find = (text: string) => searchIcons(icons, words, text)

  expect(icons.size).toBeGreaterThan(2900)
  expect(find(' 猫 ')).toEqual(['ic_fluent_animal_cat_24_filled'])
  expect(find('Animal Cat')).toEqual(find('猫'))
  expect(find('主页')[0]).toMatch(/^ic_fluent_home_\d+_filled$/)
  expect(find('没有这种')).toEqual([])
})
