import { readFileSync } from 'node:fs'
import type { Codes } from '../../src/components/vx-icon/slices.ts'
import { load, published } from '../published.ts'

interface HarfBuzz {
  Blob: new (data: Uint8Array) => object
  Face: new (blob: object) => { collectUnicodes(): Uint32Array }
  Font: new (face: object) => { nominalGlyph(code: number): number; glyphName(glyph: number): string }
}

type Subset = (font: Uint8Array, text: string, options: { targetFormat: string; noHinting: boolean }) => Promise<Buffer>

const subset = await load<{ default: Subset }>('subset-font@2.9.0')
const { Blob, Face, Font } = await load<HarfBuzz>('harfbuzzjs@1.6.4')
const fontverter = await load<{ convert(font: Uint8Array, to: string): Promise<Uint8Array> }>('fontverter@2.0.0')

export interface PublishedFont {
  folder: string
  file: Uint8Array
  codes: Codes
}

/** Cuts the glyphs of these code points out of a font. */
export const cut = (font: Uint8Array, codes: number[]) =>
  subset.default(font, String.fromCodePoint(...codes), { targetFormat: 'woff2', noHinting: true })

/** Material Icons: the names stand in a list beside the font, some of them without a glyph. */
export async function materialFont(): Promise<PublishedFont> {
  const folder = published('material-icons@1.13.14')
  const file = await fontverter.convert(readFileSync(`${folder}/iconfont/material-icons.woff2`), 'truetype')
  const drawn = new Set(new Face(new Blob(file)).collectUnicodes())
  const list = readFileSync(`${folder}/css/_codepoints.scss`, 'utf8').matchAll(/"(\w+)": ([0-9a-f]+)/g)
  const codes = [...list].map(([, name, code]): [string, number] => [name, Number.parseInt(code, 16)])
  return { folder, file, codes: new Map(codes.filter(([, code]) => drawn.has(code))) }
}

/** Fluent System Icons, filled: the names are those of the font's own glyphs. Variants for one language are left out. */
export function fluentFont(): PublishedFont {
  const folder = published('@fluentui/react-icons@2.0.347')
  const file = readFileSync(`${folder}/lib/utils/fonts/FluentSystemIcons-Filled.ttf`)
  const face = new Face(new Blob(file))
  const font = new Font(face)
  const codes = [...face.collectUnicodes()].map((code): [string, number] => [
    font.glyphName(font.nominalGlyph(code)),
    code,
  ])
  return { folder, file, codes: new Map(codes.filter(([name]) => /^ic_fluent_\w+_\d+_filled$/.test(name))) }
}
