import { readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'

const SOURCES = ['src', 'public', 'scripts', 'index.html', 'vite.config.ts', 'package-lock.json']

const changedAt = (path: string) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0

/** Folders count too: their time tells of a file that was removed. */
const lastChange = (path: string): number =>
  Math.max(
    changedAt(path),
    ...(statSync(path).isDirectory() ? readdirSync(path).map((name) => lastChange(join(path, name))) : []),
  )

/** Builds the app into `folder` unless what stands there is newer than every source. */
export async function buildIfChanged(folder: string) {
  if (changedAt(`${folder}/index.html`) > Math.max(...SOURCES.map(lastChange))) return
  console.log('Building the app …')
  const { build } = await import('vite')
  await build({ build: { outDir: folder }, logLevel: 'warn' })
}
