import type { EmojiCategory } from './table'

const COLUMNS = 4

/** In units of which 750 span the screen. */
export const TITLE = 72
export const ROW = 112
const GAP = 16

export interface Section extends EmojiCategory {
  top: number
  height: number
}

/** The categories one below the other. */
export function layOut(categories: EmojiCategory[]): Section[] {
  let end = 0
  return categories.map(({ type, emoji }) => {
    const top = end
    const height = TITLE + Math.ceil(emoji.length / COLUMNS) * ROW
    end = top + height + GAP
    return { type, emoji, top, height }
  })
}

/** What of the sections lies between two heights: only these emoji need to be drawn. */
export function partsBetween(sections: Section[], top: number, bottom: number) {
  return sections
    .filter((section) => section.top < bottom && section.top + section.height > top)
    .map((section) => {
      const rowAt = (height: number) => Math.max(0, Math.floor((height - section.top - TITLE) / ROW))
      const first = rowAt(top)
      return {
        section,
        start: TITLE + first * ROW,
        emoji: section.emoji.slice(first * COLUMNS, (rowAt(bottom) + 1) * COLUMNS),
      }
    })
}

/** The section that covers a height; beyond the end the last one. */
export const sectionAt = (sections: Section[], height: number) =>
  sections.findIndex((_, index) => index === sections.length - 1 || sections[index + 1].top > height)
