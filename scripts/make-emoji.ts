/** Makes the table of emoji with their Chinese keywords: run `npx tsx scripts/make-emoji.ts`. */
import { copyFileSync, readFileSync, writeFileSync } from 'node:fs'
import { CATEGORIES, type CategorySource } from './emoji/categories.ts'
import { CONTINENTS } from './emoji/continents.ts'
import { OCCASIONS } from './emoji/occasions.ts'
import { load, published } from './published.ts'

const FOLDER = 'src/components/vx-emojiPicker'
/**
 * Cuts each list from its end, so the order in keywordsOf decides what is kept.
 */
const KEYWORDS_EACH = 22

interface Emoji {
  emoji: string
  /** 0: shown as text unless a variation selector follows. */
  type: 0 | 1
  /**
   * The published position, by which the members of a category are sorted.
   */
  order: number
  subgroup: number
  version: number
  skins?: Emoji[]
}

const data = published('emojibase-data@17.0.0')
const annotations = [published('cldr-annotations-full@48.2.0'), published('cldr-annotations-derived-full@48.2.0')]
const { Converter } = await load<{ Converter(way: { from: string; to: string }): (text: string) => string }>(
  'opencc-js@1.4.2',
)

const read = (path: string) => JSON.parse(readFileSync(path, 'utf8'))
const subgroups: Record<string, string> = read(`${data}/meta/groups.json`).subgroups
/**
 * Newer emoji are left out; the skins are checked separately where they are added.
 */
const known: Emoji[] = read(`${data}/zh/data.json`).filter((emoji: Emoji) => emoji.version <= 12)

/** Without its variation selectors, which the sources set differently. */
const bare = (emoji: string) => emoji.replaceAll('\uFE0F', '')
/**
 * Cuts by visible character, so that an emoji joined from several code points stays whole.
 */
const split = (list: string) => new Set([...new Intl.Segmenter().segment(list)].map(({ segment }) => bare(segment)))

/** Not a word that only Cantonese has. */
const isCommon = (word: string) => word && !/[嘅唔咗嚟乜啲佢哋冇嘢喺畀攞睇揸瞓餸]|屋企|钟意|生果|公仔|拖住/.test(word)

/** What people in China, Taiwan and Hong Kong call each emoji, in simplified characters. */
const dictionaries = [
  { locale: 'zh', simplify: (text: string) => text },
  { locale: 'zh-Hant', simplify: Converter({ from: 'twp', to: 'cn' }) },
  { locale: 'zh-Hant-HK', simplify: Converter({ from: 'hk', to: 'cn' }) },
].map(({ locale, simplify }) => {
  const [full, derived] = annotations
  const names: Record<string, { default?: string[]; tts?: string[] }> = {
    ...read(`${full}/annotations/${locale}/annotations.json`).annotations.annotations,
    ...read(`${derived}/annotationsDerived/${locale}/annotations.json`).annotationsDerived.annotations,
  }
  // An emoji without an entry in this language gets no words from it, which is no error.
  return (emoji: string) => {
    const { tts = [], default: tags = [] } = names[bare(emoji)] ?? {}
    // "旗: 中国" becomes 旗 and 中国, while the colon in 3:30 is kept because a digit follows. The empty
    // pieces that splitting leaves are filtered out too.
    return [...tts, ...tags].flatMap((name) => simplify(name).split(/: ?(?!\d)|[：,，、“”\s]+/)).filter(isCommon)
  }
})

const occasions = Object.entries(OCCASIONS).map(([word, list]) => ({ word, emoji: split(list) }))

function wordsOfFlag(emoji: string): string[] {
  // A flag is two regional indicator letters, counted here from 0: 🇫🇷 gives 5 and 17, which become
  // F and R. Anything else falls outside 0 to 25 or has another length, and gets no flag words.
  const letters = [...emoji].map((sign) => (sign.codePointAt(0) ?? 0) - 0x1f1e6)
  if (letters.length !== 2 || letters.some((letter) => letter < 0 || letter > 25)) return []
  const code = String.fromCharCode(...letters.map((letter) => letter + 65))
  const continents = Object.keys(CONTINENTS).filter((name) => CONTINENTS[name].split(' ').includes(code))
  // Stops the run, so that a country missing from the continents is noticed.
  if (!continents.length) throw new Error(`${code} lies on no continent`)
  return [code, ...continents]
}

function keywordsOf(emoji: string, { words }: CategorySource): string {
  const named = dictionaries.flatMap((look) => look(emoji))
  const wanted = occasions.filter((occasion) => occasion.emoji.has(bare(emoji))).map(({ word }) => word)
  // The set keeps the first place of a repeated word. Occasions and flag words come first and are
  // the last to be cut; the category's general words go first.
  const all = new Set([...wanted, ...wordsOfFlag(emoji), ...named, ...words.split(' ')])
  return [...all].slice(0, KEYWORDS_EACH).join(' ')
}

const moved = new Map(
  CATEGORIES.flatMap((category) => [...split(category.also ?? '')].map((emoji) => [emoji, category])),
)

const table = CATEGORIES.map((category) => {
  // A moved emoji belongs only to the category that names it, whatever its subgroup says.
  const members = known.filter(({ emoji, subgroup }) =>
    moved.has(bare(emoji)) ? moved.get(bare(emoji)) === category : category.from.includes(subgroups[subgroup]),
  )
  // Families come in many combinations, published as skins of a few base emoji; here each one is
  // shown by itself.
  if (category.type === '家庭')
    members.push(...members.flatMap(({ skins = [] }) => skins.filter((skin) => skin.version <= 12)))
  members.sort((a, b) => a.order - b.order)
  // as keyboards write it: without a selector after a character that is always drawn as an emoji
  const emoji = members.map((member) => (member.type === 1 ? member.emoji.replace(/^(.)\uFE0F$/u, '$1') : member.emoji))
  return { category, emoji }
})

const shown = table.map(({ category, emoji }) => ({ type: category.type, data: emoji.join(' ') }))
writeFileSync(`${FOLDER}/emoji.json`, `${JSON.stringify(shown, null, 2)}\n`)
/**
 * Walks the same table in the same order as emoji.json, so line n belongs to the nth emoji counted
 * across all groups.
 */
const keywords = table.flatMap(({ category, emoji }) => emoji.map((one) => keywordsOf(one, category)))
writeFileSync(`${FOLDER}/keywords.txt`, keywords.join('\n'))
copyFileSync(`${data}/LICENSE`, `${FOLDER}/LICENSE-emoji.txt`)
copyFileSync(`${annotations[0]}/LICENSE`, `${FOLDER}/LICENSE-keywords.txt`)
