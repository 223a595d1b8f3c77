import { openShelf } from '../shelf.ts'
import { type Kept, openTemporary } from './temporary.ts'

const LASTING = '/_files/'
const TEMPORARY = '/_temp/'

const lasting = openShelf<Kept>('files')
const temporary = openTemporary()

const shelfOf = (path: string) => (path.startsWith(TEMPORARY) ? temporary : lasting)

export const isLocalFile = (path: string) => path.startsWith(LASTING) || path.startsWith(TEMPORARY)

/** The last part of a path, cut to what every system takes as a name. */
export const fileName = (path: string) => path.split(/[\\/]/).at(-1)?.slice(-80) || 'file'

const newId = () => crypto.getRandomValues(new Uint32Array(3)).reduce((id, part) => id + part.toString(36), '')

async function put(path: string, file: Blob) {
  const shelf = await shelfOf(path)
  try {
    await shelf.put(path, file)
  } catch (error) {
    if ((error as Error).name !== 'UnknownError') throw error
    await shelf.put(path, { bytes: await file.arrayBuffer(), type: file.type })
  }
}

/** Answers the file's path, new each time, or "" when the browser refuses to keep it. */
export async function writeFile(content: Blob, name: string, options: { temporary?: boolean } = {}): Promise<string> {
  const path = `${options.temporary ? TEMPORARY : LASTING}${newId()}/${fileName(name)}`
  try {
    await put(path, content)
    return path
  } catch (error) {
    console.warn('[Files] cannot keep', name, error)
    return ''
  }
}

export async function readFile(path: string): Promise<Blob | null> {
  if (!isLocalFile(path)) return null
  try {
    const kept = await (await shelfOf(path)).get(path)
    if (!kept) return null
    return kept instanceof Blob ? kept : new Blob([kept.bytes], { type: kept.type })
  } catch (error) {
    console.warn('[Files] cannot read', path, error)
    return null
  }
}

export const fileExists = async (path: string) => !!(await readFile(path))

/** The lasting path of a file that was temporary; "" when it is gone or cannot be kept. */
export async function keepFile(path: string): Promise<string> {
  if (path.startsWith(LASTING)) return path
  const file = await readFile(path)
  return file ? writeFile(file, path) : ''
}

/** An address holds on to its file's bytes: more of them than any page shows are not kept. */
const MOST_ADDRESSES = 1000

const addresses = new Map<string, string>()

function dropAddress(path: string) {
  URL.revokeObjectURL(addresses.get(path) ?? '')
  addresses.delete(path)
}

/** An address for `<img>`, `<audio>` and fonts; what is no file of ours comes back unchanged, a lost file as "". */
export async function fileUrl(path: string): Promise<string> {
  if (!isLocalFile(path)) return path
  const file = addresses.has(path) ? null : await readFile(path)
  const address = addresses.get(path) ?? (file ? URL.createObjectURL(file) : '')
  if (!address) return ''
  addresses.delete(path)
  addresses.set(path, address)
  if (addresses.size > MOST_ADDRESSES) dropAddress([...addresses.keys()][0])
  return address
}

export async function removeFile(path: string): Promise<boolean> {
  dropAddress(path)
  try {
    await (await shelfOf(path)).remove(path)
    return true
  } catch (error) {
    console.warn('[Files] cannot remove', path, error)
    return false
  }
}
