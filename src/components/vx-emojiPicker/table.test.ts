/*
 * Tests the emoji table, the search by keywords and the layout of the sections on the full data,
 * since the layout depends on how many emoji each category has.
 */
import { expect, it } from 'vitest'
import { layOut, partsBetween, sectionAt } from './sections'
import { EMOJI_TABLE, loadKeywords, searchEmoji } from './table'

/**
 * Splits by visible sign, so a flag or a family made of several code points counts as one.
 */
const signs = new Intl.Segmenter()
const emoji = EMOJI_TABLE.flatMap((category) => category.emoji)
const find = async (text: string) => searchEmoji(await loadKeywords(), text).flatMap((category) => category.emoji)

it('has 1782 different emoji in 94 categories, each of them one sign', () => {
  expect(EMOJI_TABLE.length).toBe(94)
  expect(new Set(emoji).size).toBe(1782)
  expect(emoji.filter((one) => [...signs.segment(one)].length !== 1)).toEqual([])
  const sizes = Object.fromEntries(EMOJI_TABLE.map((category) => [category.type, category.emoji.length]))
  expect(sizes).toMatchObject({ 笑脸表情: 13, 家庭: 108, 海鲜: 5, 钱和资产: 11, 国家与地区旗帜: 258 })
})

it.each([
  ['苹果', '🍎'],
  ['早起', '⏰'],
  ['法国', '🇫🇷'],
  ['OK', '👌'],
  ['ok', '👌'],
])('finds by "%s" the emoji %s', async (text, wanted) => {
  expect(await find(text)).toContain(wanted)
})

it('keeps only what a search finds, and its categories', async () => {
  const found = searchEmoji(await loadKeywords(), '苹果')
  // Categories without a match are left out, not returned empty.
  expect(found.map((category) => category.type)).toEqual(['水果', '甜食'])
  expect(await find('没有这种表情')).toEqual([])
})

it('draws every emoji at its own height, and no more than is asked for', () => {
  const sections = layOut(EMOJI_TABLE)
  const end = sections[93].top + sections[93].height
  const seen = new Set<string>()
  // Each window begins where the last one ended, so together they must show every emoji.
  for (let top = 0; top < end; top += 750) {
    const parts = partsBetween(sections, top, top + 750)
    const drawn = parts.flatMap((part) => part.emoji)
    // 750 / 112 is about 6.7, so a window touches at most 8 rows of 4 emoji.
    expect(drawn.length).toBeLessThanOrEqual(32)
    for (const one of drawn) seen.add(one)
  }
  expect(seen.size).toBe(emoji.length)
  // A height right at a section's top belongs to that section, not to the one before.
  expect([0, sections[5].top, end + 1000].map((height) => sectionAt(sections, height))).toEqual([0, 5, 93])
})
