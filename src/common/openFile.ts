/*
 * On the web, hands the address to openUrl; on a phone, finds or downloads a local copy and opens
 * that. An empty path stands for a failed download or save, which fetchDocument has already told
 * the user about.
 */
import { openDocument } from '@/platform/device/documents'
import { fileExists, readFile, writeFile } from '@/platform/files'
import { settings } from '@/platform/settings'
import { storage } from '@/platform/storage'
import { downloadFile } from './localCopy'
import { openUrl } from './openUrl'
import { showTip } from './tip'

/** Web address to the path of the document that was loaded from there. */
type FileCache = Record<string, string>

const readCache = () => storage.get<FileCache>('file_cache') ?? {}

async function fetchDocument(address: string, name: string): Promise<string> {
  showTip('开始下载文件...')
  const file = await readFile(await downloadFile(address))
  if (!file) {
    showTip('文件下载失败')
    return ''
  }
  const path = await writeFile(file, name)
  showTip(path ? '文件下载完成' : '保存文件失败')
  // The cache is read again after the download, so that entries added in the meantime are carried
  // over.
  if (path) void storage.set('file_cache', { ...readCache(), [address]: path })
  return path
}

/** Opens a document, which the phone loads only once. */
export async function openFile(source: { url?: string; downloadUrl?: string; name?: string }): Promise<void> {
  const address = source.url || source.downloadUrl || ''
  if (settings.PLATFORM === 'web') return void (await openUrl(address))
  if (!address) return showTip('无法获取文件下载链接')
  const known = readCache()[address] ?? ''
  // A remembered path counts only while its file exists; otherwise the document is loaded again
  // and its entry replaced.
  const path = (await fileExists(known)) ? known : await fetchDocument(address, source.name || address)
  if (path && !(await openDocument(path))) showTip('打开文档失败')
}
