import { mkdir, open, readFile, rename } from 'node:fs/promises'
import { dirname, join } from 'node:path'

/** One record kept as a JSON file: a change is told only once it stands on the disk, whole. */
export interface DataFile<T> {
  read(): Promise<Readonly<T>>
  /** Changes run one after the other; one that throws changes nothing. */
  change<R>(edit: (value: T) => R | Promise<R>): Promise<R>
}

/** A reader, or a server killed half-way, finds the old content or the new one, never a piece. */
export async function replaceFile(path: string, content: string | Uint8Array) {
  await mkdir(dirname(path), { recursive: true })
  const beside = `${path}.new`
  const file = await open(beside, 'w')
  try {
    await file.writeFile(content)
    await file.sync()
  } finally {
    await file.close()
  }
  await rename(beside, path)
}

function dataFile<T>(path: string, empty: T): DataFile<T> {
  let loading: Promise<void> | undefined
  let stored = ''
  let value: T
  let changes: Promise<unknown> = Promise.resolve()

  const load = async () => {
    stored = await readFile(path, 'utf8').catch((error: NodeJS.ErrnoException) => {
      if (error.code === 'ENOENT') return JSON.stringify(empty)
      throw error
    })
    value = JSON.parse(stored)
  }

  const read = async () => {
    loading ??= load()
    await loading
    return value
  }

  return {
    read,
    change(edit) {
      const change = changes.then(async () => {
        await read()
        const next: T = JSON.parse(stored)
        const result = await edit(next)
        const text = JSON.stringify(next)
        if (text !== stored) {
          await replaceFile(path, text)
          stored = text
          value = next
        }
        return result
      })
      changes = change.catch(() => {})
      return change
    },
  }
}

export interface DataFolder {
  path(...names: string[]): string
  file<T>(name: string, empty: T): DataFile<T>
}

export const openData = (folder: string): DataFolder => ({
  path: (...names) => join(folder, ...names),
  file: (name, empty) => dataFile(join(folder, `${name}.json`), empty),
})
