/**
 * Makes the icon fonts and their lists of names: run `npx tsx scripts/make-icons.ts` when pages show new icons.
 * Icons named in the sources, in the server's data or in scripts/icons/common.txt form the first, small slice of a
 * font. All others work as well: they come in further slices, loaded with the first icon that needs one.
 */
import { copyFileSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { FORM_ICON_GLYPHS, ICON_ALIASES } from '../src/components/vx-icon/aliases.ts'
import { type Codes, sliceUp, writeNames } from '../src/components/vx-icon/slices.ts'
import { cut, fluentFont, materialFont, type PublishedFont } from './icons/fonts.ts'

const FOLDER = 'src/static/fonts'

function wordsOfSources(): string[] {
  const files = ['src', 'server'].flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((name) => `${folder}/${name}`),
  )
  const shown = files.filter((file) => /\.(vue|ts|json)$/.test(file) && !file.includes('vx-icon/'))
  const texts = shown.map((file) => readFileSync(file, 'utf8'))
  return texts.flatMap((text) => [...text.matchAll(/["'`]([\w-]+)["'`]/g)].map(([, word]) => word))
}

async function make(family: string, { file, codes }: PublishedFont, wanted: Set<string>) {
  const write = async (slice: string, part: Codes) => {
    const data = await cut(file, [...part.values()])
    writeFileSync(`${FOLDER}/${family}-${slice}.woff2`, data)
    console.log(`${family}-${slice}: ${part.size} names, ${data.length} bytes`)
  }
  const all = new Map([...codes].sort(([, a], [, b]) => a - b))
  const shown = new Set([...all].filter(([name]) => wanted.has(name)).map(([, code]) => code))
  const first = new Map([...all].filter(([, code]) => shown.has(code)))
  writeFileSync(`${FOLDER}/${family}.txt`, writeNames(all))
  writeFileSync(`${FOLDER}/${family}-core.txt`, writeNames(first))
  await write('core', first)
  for (const [index, part] of sliceUp(all, first).entries()) await write(String(index), part)
}

const material = await materialFont()
for (const [alias, name] of Object.entries({ ...ICON_ALIASES, ...FORM_ICON_GLYPHS })) {
  const code = material.codes.get(name)
  if (!code) throw new Error(`${alias} stands for ${name}, which the font lacks`)
  material.codes.set(alias, code)
}

const common = readFileSync('scripts/icons/common.txt', 'utf8').trim().split('\n')
const wanted = new Set([...common, ...wordsOfSources()])
mkdirSync(FOLDER, { recursive: true })
for (const old of readdirSync(FOLDER)) if (/^(material|flutent)/.test(old)) rmSync(`${FOLDER}/${old}`)
await make('material', material, wanted)
await make('flutent', fluentFont(), wanted)
copyFileSync(`${material.folder}/LICENSE`, `${FOLDER}/LICENSE-material.txt`)
