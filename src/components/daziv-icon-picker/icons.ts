import { iconNames } from '@/components/vx-icon/icons'

/** What an icon shows, with the name that draws it: "animal_cat" → "ic_fluent_animal_cat_24_filled". */
export type Icons = Map<string, string>

const drawingOf = (name: string) =>
  name.slice('ic_fluent_'.length, name.lastIndexOf('_', name.length - '_filled'.length - 1))

/** Each drawing once, though the font has most of them in several sizes; none when they cannot be loaded. */
export async function loadIcons(): Promise<Icons> {
  const icons: Icons = new Map()
  for (const name of await iconNames('flutent')) {
    const drawing = drawingOf(name)
    if (!icons.has(drawing)) icons.set(drawing, name)
  }
  return icons
}

/** Lines of an English word of the icons' names and what it is called in Chinese. */
export const loadWords = async () => (await import('./words.txt?raw')).default.trim().split('\n')

/** The names of the icons that show what is wanted, in either language; the plainest drawings first. */
export function searchIcons(icons: Icons, words: string[], text: string): string[] {
  const wanted = text.trim().toLowerCase().replaceAll(' ', '_')
  const english = words.filter((line) => line.includes(wanted)).map((line) => line.split(' ')[0])
  return [...icons.keys()]
    .filter((drawing) => drawing.includes(wanted) || drawing.split('_').some((word) => english.includes(word)))
    .sort((a, b) => a.length - b.length)
    .map((drawing) => icons.get(drawing) as string)
}
