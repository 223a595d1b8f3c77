/*
 * Adds preload links for the first page to the built HTML, so that the browser fetches its files
 * together with the main script rather than after it. The plugin looks up the page's chunk in the
 * finished bundle, gathers the scripts and styles it needs, and links those that the HTML does not
 * name yet.
 */
import type { Plugin, Rolldown } from 'vite'

const FIRST_PAGE = 'src/pages/index/index.vue'

function filesOf(chunk: Rolldown.OutputChunk, bundle: Rolldown.OutputBundle, found = new Set<string>()) {
  // Chunks may share imports or import each other in a circle; the shared set ends the walk.
  if (found.has(chunk.fileName)) return found
  found.add(chunk.fileName)
  for (const style of chunk.viteMetadata?.importedCss ?? []) found.add(style)
  // Only static imports are followed: what the page loads on demand stays out.
  for (const name of chunk.imports) {
    const imported = bundle[name]
    if (imported?.type === 'chunk') filesOf(imported, bundle, found)
  }
  return found
}

/** The first page is a chunk of its own: named in the HTML, it loads at once with the app's main script. */
export const firstPage: Plugin = {
  name: 'first-page',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle = {} }) {
      const chunk = Object.values(bundle).find(
        (one) => one.type === 'chunk' && one.facadeModuleId?.endsWith(FIRST_PAGE),
      )
      // Fails the build when the page has moved or been merged into another chunk, instead of
      // silently losing the preload.
      if (chunk?.type !== 'chunk') throw new Error(`${FIRST_PAGE} is no chunk of the build`)
      return [...filesOf(chunk, bundle)]
        .filter((file) => !html.includes(file))
        .map((file) => ({
          tag: 'link',
          attrs: file.endsWith('.css')
            ? { rel: 'preload', as: 'style', crossorigin: true, href: `/${file}` }
            : { rel: 'modulepreload', crossorigin: true, href: `/${file}` },
          injectTo: 'head',
        }))
    },
  },
}
