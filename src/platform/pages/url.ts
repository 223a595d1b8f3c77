import type { PageQuery } from './types.ts'

const decode = (text: string) => {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** "/pages/a/b?x=1" or "#/pages/a/b?x=1" without what leads to the path. */
export const trimUrl = (url: string) => url.replace(/^#?\/*/, '')

export const pathOf = (url: string) => trimUrl(url).split('?', 1)[0]

/** The values after the first "?", each decoded once; a value may hold "=" and "?" itself. */
export function queryOf(url: string): PageQuery {
  const start = url.indexOf('?')
  const query: Record<string, string> = Object.create(null)
  if (start < 0) return query
  for (const pair of url.slice(start + 1).split('&')) {
    if (!pair) continue
    const split = pair.indexOf('=')
    if (split < 0) query[decode(pair)] = ''
    else query[decode(pair.slice(0, split))] = decode(pair.slice(split + 1))
  }
  return query
}
