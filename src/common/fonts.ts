import { registerFont } from '@/platform/device/fonts'
import { fileExists, keepFile } from '@/platform/files'
import { settings } from '@/platform/settings'
import { storage } from '@/platform/storage'
import { downloadFile } from './localCopy'
import { request } from './request'

export interface ServerFont {
  name: string
  url: string
}

/** A phone loads each font once; where that fails the address itself has to serve. */
async function keptFont(address: string): Promise<string> {
  const key = `font_cache_${address}`
  const known = storage.get<string>(key) ?? ''
  if (await fileExists(known)) return known
  const loaded = await downloadFile(address)
  const kept = loaded && (await keepFile(loaded))
  if (kept) void storage.set(key, kept)
  return kept || loaded || address
}

/** `source`: a web address or a path. Makes the font known to every page under the family's name. */
export async function loadFont(family: string, source: string): Promise<boolean> {
  if (!source?.trim()) return false
  const isRemote = settings.PLATFORM !== 'web' && /^https?:/i.test(source)
  return registerFont(family, isRemote ? await keptFont(source) : source)
}

export async function getFontList(): Promise<ServerFont[]> {
  const fonts = await request<ServerFont[]>({ url: '/tool/font/list' })
  return fonts.ok && Array.isArray(fonts.data) ? fonts.data : []
}
