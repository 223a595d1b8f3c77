/*
 * Spreads each category's space-separated string into a list at import, and finds emoji by keyword
 * lines that are loaded on demand and passed in by the caller.
 */
import table from './emoji.json'

export interface EmojiCategory {
  type: string
  emoji: string[]
}

/** All emoji by category. */
export const EMOJI_TABLE: EmojiCategory[] = table.map(({ type, data }) => ({ type, emoji: data.split(' ') }))

/** The keywords of each emoji, in small letters. */
export async function loadKeywords(): Promise<Map<string, string>> {
  const { default: text } = await import('./keywords.txt?raw')
  const lines = text.toLowerCase().split('\n')
  // Line n belongs to the nth emoji counted across all categories, so the text must keep the order
  // of the JSON.
  return new Map(EMOJI_TABLE.flatMap((category) => category.emoji).map((emoji, index) => [emoji, lines[index]]))
}

export function searchEmoji(keywords: Map<string, string>, text: string): EmojiCategory[] {
  const wanted = text.toLowerCase()
  return EMOJI_TABLE.map(({ type, emoji }) => ({
    type,
    emoji: emoji.filter((one) => keywords.get(one)?.includes(wanted)),
  })).filter((category) => category.emoji.length)
}
