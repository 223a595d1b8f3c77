const ADDRESS_IN_LINE = /(?:https?:)?\/\/[^\s,|]+/i

/** Gives an address without a scheme that of the web. */
export function normalizeUrl(text: string): string {
  const address = text.trim()
  if (!address || /^[a-z][a-z\d+.-]*:\/\//i.test(address)) return address
  return address.startsWith('//') ? `https:${address}` : `https://${address}`
}

/** Empty for what is no web address. */
const hostOf = (address: string) => /^https?:\/\/([^\s/]+)/i.exec(address)?.[1] ?? ''

/** A dot with at least one character before it and two behind. */
const isDomain = (text: string) => /^[^\s/]+$/.test(text) && text.slice(1, -2).includes('.')

/** What is wrong with a site as the user has typed it; empty when nothing is. */
export function validateSite({ name, url }: { name: string; url: string }): string {
  if (!name.trim()) return '请输入名称'
  const address = normalizeUrl(url)
  if (!address) return '请输入网址'
  return isDomain(hostOf(address)) && !/\s/.test(address) ? '' : '网址格式不正确'
}

function splitLine(line: string): { name: string; address: string } {
  const address = ADDRESS_IN_LINE.exec(line)?.[0]
  if (address) return { address, name: line.replace(address, ' ').replace(/[,|;、]+/g, ' ') }

  const piecesAt = (gap: RegExp) => line.split(gap).flatMap((piece) => piece.trim() || [])
  const columns = piecesAt(/[,|\t]+/)
  const pieces = columns.length === 1 ? piecesAt(/\s+/) : columns
  const found = pieces.findIndex(isDomain)
  if (found < 0) return { address: line, name: '' }
  return { address: pieces[found], name: pieces.filter((_, place) => place !== found).join(' ') }
}

/** One site a line, its name before or behind its address; comments and lines without an address are passed over. */
export const parseBatch = (text: string) =>
  text
    .split('\n')
    .map((line) => line.trim())
    .filter((line) => line && !line.startsWith('#'))
    .flatMap((line) => {
      const { name, address } = splitLine(line)
      const url = normalizeUrl(address)
      return isDomain(hostOf(url)) ? { name: name.trim() || hostOf(url), url } : []
    })
