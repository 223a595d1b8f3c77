import { fileName, readFile } from '../files/index.ts'
import { saveDownload } from './documents.ts'
import { phoneShell } from './shell.ts'

/** Puts a picture or video into the phone's album; a browser can only offer it as a download. */
export async function saveToAlbum(path: string): Promise<boolean> {
  const file = await readFile(path)
  if (!file) return false
  const shell = phoneShell()
  return shell ? shell.saveToAlbum(file, fileName(path)).catch(() => false) : saveDownload(file, fileName(path))
}
