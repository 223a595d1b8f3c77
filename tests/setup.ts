import { mkdir, mkdtemp, rm } from 'node:fs/promises'
import { createServer } from 'vite'
import type { TestProject } from 'vitest/node'
import { buildApp } from '../scripts/build.ts'
import { findChromium } from '../scripts/chromium.ts'

declare module 'vitest' {
  interface ProvidedContext {
    /** Folder of the app, built for this run; empty when the build failed. */
    site: string
    /** Address of a Vite server for the sources. */
    sources: string
    chromium: string
  }
}

/** Before the first browser test: one build and one server of the sources, for all of them. */
export default async function setUp(project: TestProject) {
  project.provide('chromium', findChromium())

  await mkdir('.cache', { recursive: true })
  const folder = await mkdtemp('.cache/tests-')
  const site = `${folder}/site`
  try {
    buildApp(site)
    project.provide('site', site)
  } catch {
    project.provide('site', '')
  }

  const server = await createServer({
    cacheDir: `${folder}/vite`,
    server: { port: 0, hmr: false, watch: null },
    logLevel: 'warn',
  })
  await server.listen()
  project.provide('sources', server.resolvedUrls?.local[0] ?? '')

  return async () => {
    await server.close()
    await rm(folder, { recursive: true })
  }
}
