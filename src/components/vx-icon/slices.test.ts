/*
 * Checks the icon lists on disk, read relative to the project's root, against sliceUp and the
 * alias tables: no icon may be lost or doubled, and an alias must have the same code point as its
 * name.
 */
import { readFileSync } from 'node:fs'
import { expect, it } from 'vitest'
import { FORM_ICON_GLYPHS, ICON_ALIASES } from './aliases.ts'
import { readNames, sliceUp } from './slices.ts'

const read = (name: string) => readNames(readFileSync(`src/static/fonts/${name}.txt`, 'utf8'))

it.each(['material', 'flutent'])('has every %s icon in exactly one slice', (font) => {
  const all = read(font)
  const core = read(`${font}-core`)
  const slices = sliceUp(all, core)
  const names = [core, ...slices].flatMap((slice) => [...slice])
  // Counted before the Map is built, which would hide a name that stands in two slices.
  expect(names.length).toBe(all.size)
  expect(new Map(names)).toEqual(all)
})

it('knows the names that data uses, under the code points of the published sets', () => {
  const material = read('material')
  expect(material.get('10k')).toBe(0xe951)
  expect(material.get('clock')).toBe(material.get('schedule'))
  for (const [alias, name] of Object.entries({ ...ICON_ALIASES, ...FORM_ICON_GLYPHS })) {
    expect(material.get(alias), alias).toBe(material.get(name))
  }
  expect(read('flutent-core').has('ic_fluent_apps_24_filled')).toBe(true)
  // Above 0xffff a character takes two UTF-16 units.
  expect(read('flutent').get('ic_fluent_wrench_screwdriver_28_filled')).toBeGreaterThan(0xffff)
})
