import { fileName, readFile } from '../files/index.ts'
import { phoneShell } from './shell.ts'

/** Some browsers read a download's address late, and none says when it has done so. */
const READ_BY_THEN = 60_000

export function saveDownload(file: Blob, name: string): boolean {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = name
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), READ_BY_THEN)
  return true
}

/** Shows a file in the phone's viewer; a browser hands it to the phone as a download. */
export async function openDocument(path: string): Promise<boolean> {
  const file = await readFile(path)
  if (!file) return false
  const shell = phoneShell()
  return shell ? shell.openDocument(file, fileName(path)).catch(() => false) : saveDownload(file, fileName(path))
}
