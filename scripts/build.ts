import { execFileSync } from 'node:child_process'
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

/**
 * In a process of its own, so that a test's environment leaves no trace in the build. Builds may run side by side, as
 * each has its folder.
 */
export function buildApp(folder: string, ...options: string[]) {
  const vite = 'node_modules/vite/bin/vite.js build --emptyOutDir --bypass-lock --logLevel warn --outDir'.split(' ')
  execFileSync(process.execPath, [...vite, folder, ...options], {
    stdio: 'inherit',
    env: { ...process.env, NODE_ENV: 'production' },
  })
}

/** Builds unless what stands in the folder is newer than every source. */
export function buildIfChanged(folder: string, ...options: string[]) {
  if (changedAt(`${folder}/index.html`) > Math.max(...SOURCES.map(lastChange))) return
  console.log('Building the app …')
  buildApp(folder, ...options)
}
