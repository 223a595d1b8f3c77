// node scripts/run.mjs FILE.ts …: installs the packages that are missing, then runs the file.
// It starts on a machine that has nothing but Node, so it is the one script in plain JavaScript.
import { execSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import { pathToFileURL } from 'node:url'

const packagesIn = (file) => JSON.parse(readFileSync(file, 'utf8')).packages

function isInstalled() {
  const installed = 'node_modules/.package-lock.json'
  if (!existsSync(installed)) return false
  const present = packagesIn(installed)
  return Object.entries(packagesIn('package-lock.json')).every(
    ([path, { version, optional }]) => !path || optional || present[path]?.version === version,
  )
}

if (!isInstalled()) {
  console.log('Installing packages …')
  execSync('npm ci --ignore-scripts --no-audit --no-fund --loglevel=error', { stdio: 'inherit' })
}

process.argv.splice(1, 1)
const { register } = await import('tsx/esm/api')
register()
await import(pathToFileURL(resolve(process.argv[1])).href)
