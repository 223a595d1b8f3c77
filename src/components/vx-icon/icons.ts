import { type Ref, ref } from 'vue'
import flutentCore from '@/static/fonts/flutent-core.txt?raw'
import materialCore from '@/static/fonts/material-core.txt?raw'
import { type Codes, readNames, sliceUp } from './slices'

export type IconFont = 'material' | 'flutent'

const FILES = import.meta.glob<string>('@/static/fonts/*.woff2', { eager: true, query: '?url', import: 'default' })

/** A part of a font, loaded when the first icon of it is drawn. */
interface Slice {
  ready: Ref<boolean>
  load(): void
}

interface Icon {
  glyph: string
  slice: Slice
}

function createSlice(font: IconFont, part: string | number, codes: Codes): Slice {
  // a test's document has no fonts to wait for
  const ready = ref(typeof FontFace === 'undefined')
  let face: FontFace | undefined
  return {
    ready,
    load() {
      if (face) return
      const file = Object.keys(FILES).find((name) => name.endsWith(`/${font}-${part}.woff2`)) ?? ''
      // a line of text takes its height from the font that has the blank
      const unicodeRange = [0x20, ...codes.values()].map((code) => `U+${code.toString(16)}`).join()
      face = new FontFace(font, `url(${FILES[file]})`, { unicodeRange })
      face.load().then(
        (loaded) => {
          document.fonts.add(loaded)
          ready.value = true
        },
        // the next icon of this slice tries again
        () => {
          face = undefined
        },
      )
    },
  }
}

function createIcons(font: IconFont, coreNames: string, loadNames: () => Promise<{ default: string }>) {
  const icons = new Map<string, Icon>()
  const isComplete = ref(false)
  const core = readNames(coreNames)
  let loading: Promise<void> | undefined

  function add(part: string | number, codes: Codes) {
    const slice = createSlice(font, part, codes)
    for (const [name, code] of codes) icons.set(name, { glyph: String.fromCodePoint(code), slice })
  }

  function complete(): Promise<void> {
    loading ??= loadNames().then(
      (names) => {
        for (const [index, codes] of sliceUp(readNames(names.default), core).entries()) add(index, codes)
        isComplete.value = true
      },
      // the next unknown name tries again
      () => {
        loading = undefined
      },
    )
    return loading
  }

  add('core', core)
  return { icons, isComplete, complete }
}

const SETS = {
  material: createIcons('material', materialCore, () => import('@/static/fonts/material.txt?raw')),
  flutent: createIcons('flutent', flutentCore, () => import('@/static/fonts/flutent.txt?raw')),
}

/** The character that draws an icon: empty while its font is still on the way, and for a name that no font has. */
export function iconGlyph(font: IconFont, name: string): string {
  const { icons, isComplete, complete } = SETS[font]
  const icon = icons.get(name)
  if (icon?.slice.ready.value) return icon.glyph
  if (icon) icon.slice.load()
  else if (name && isComplete.value) console.warn('[vx-icon] 未找到图标:', name)
  else if (name) void complete()
  return ''
}

/** All names that a font draws; none while they cannot be loaded. */
export async function iconNames(font: IconFont): Promise<string[]> {
  const { icons, isComplete, complete } = SETS[font]
  await complete()
  return isComplete.value ? [...icons.keys()] : []
}
