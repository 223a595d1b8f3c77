/*
 * Checks which tabs are offered for a server answer and a keyword, and which address a custom tab
 * gets.
 */
import { expect, test } from 'vitest'
import { customTab, optionGroups, type TabOptions } from './options'

const keysOf = (options: TabOptions | null, keyword = '') =>
  optionGroups(options, keyword).flatMap((group) => group.options.map(({ tab }) => tab.key))

test('the latest tools are on offer once, and a search also reads the keys', () => {
  const options = {
    builtin: [
      { key: 'category', type: 'category' },
      { key: 'site_bookmark', label: '网站书签', type: 'site-bookmark' },
    ],
    ranking: [{ key: 'new', type: 'ranking', ranking_type: 'latest' }],
  }
  expect(keysOf(null)).toEqual(['latest'])
  // The ranking here already holds a latest entry, under the key new, so none is added in front;
  // the category entry is left out.
  expect(keysOf(options)).toEqual(['site_bookmark', 'new'])
  expect(keysOf(options, ' SITE ')).toEqual(['site_bookmark'])
})

test.each([
  ['a.com', 'https://a.com'],
  ['http://a.com', 'http://a.com'],
  ['Https://a.com', 'Https://a.com'],
])('the address %s makes a tab of %s', (typed, url) => {
  expect(customTab('名', typed).url).toBe(url)
})
