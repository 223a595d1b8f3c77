import { execFileSync } from 'node:child_process'
import { existsSync, mkdirSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join, resolve } from 'node:path'

const folder = resolve('.cache/published')

/**
 * The folder of a published package that only the makers of data need ("name@version"): it is installed aside, so
 * that nobody else has to download it.
 */
export function published(wanted: string): string {
  const place = join(folder, 'node_modules', wanted.slice(0, wanted.lastIndexOf('@')))
  if (!existsSync(place)) {
    console.log(`Fetching ${wanted} …`)
    mkdirSync(folder, { recursive: true })
    execFileSync('npm', ['install', '--prefix', folder, '--save-exact', '--ignore-scripts', '--no-audit', wanted], {
      stdio: ['ignore', 'ignore', 'inherit'],
    })
  }
  return place
}

/** Loads the code of such a package. */
export const load = <T>(wanted: string): Promise<T> =>
  import(createRequire(join(folder, 'package.json')).resolve(published(wanted)))
