import { createHash } from 'node:crypto'
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

/** Builds the service worker, and tells it every file of the build. */
export const offline: Plugin = {
  name: 'offline',
  apply: 'build',
  buildStart() {
    this.emitFile({ type: 'chunk', id: 'src/platform/offlineWorker.ts', fileName: 'sw.js' })
  },
  writeBundle({ dir = 'dist' }) {
    const paths = readdirSync(dir, { recursive: true, withFileTypes: true })
      .filter((file) => file.isFile() && file.name !== 'sw.js')
      .map((file) => join(file.parentPath, file.name).slice(join(dir).length).replaceAll('\\', '/'))
      .sort()
    const page = readFileSync(join(dir, 'index.html'), 'utf8')
    const assets = paths.filter((path) => path.startsWith('/assets/'))
    const plain = paths.filter((path) => !path.startsWith('/assets/') && path !== '/index.html')
    const files = JSON.stringify({
      shell: assets.filter((path) => page.includes(path)),
      later: assets.filter((path) => !page.includes(path)),
      plain: [...plain, '/'],
    })

    // Browsers take a worker as new when its bytes differ, so those must follow the content of the plain files.
    const fingerprint = createHash('sha256').update(page)
    for (const path of plain) fingerprint.update(readFileSync(join(dir, path)))
    const worker = readFileSync(join(dir, 'sw.js'), 'utf8')
    writeFileSync(join(dir, 'sw.js'), `const BUILD = ${files} // ${fingerprint.digest('hex')}\n${worker}`)
  },
}
