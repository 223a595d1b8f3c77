import { fileUrl } from '../files/index.ts'

const registered = new Map<string, FontFace>()

/** Makes a font file (a path of ours or an address) known to every page; the last one of a name counts. */
export async function registerFont(family: string, source: string): Promise<boolean> {
  try {
    const font = new FontFace(family, `url(${JSON.stringify(await fileUrl(source))})`)
    await font.load()
    const former = registered.get(family)
    if (former) document.fonts.delete(former)
    registered.set(family, font)
    document.fonts.add(font)
    return true
  } catch (error) {
    console.warn('[Fonts] cannot register', family, source, error)
    return false
  }
}
