import { writeFile } from '@/platform/files'
import { download } from '@/platform/http'

/** A temporary path of what stands at a web address; "" when it cannot be had. */
export async function downloadFile(address: string): Promise<string> {
  try {
    return (await download(address)).path
  } catch (error) {
    console.warn('下载文件失败:', address, error)
    return ''
  }
}

/** A temporary path of what a data URL holds; "" when it is none. */
export async function convertBase64ToPath(dataUrl: string): Promise<string> {
  const type = /^data:(\w+\/\w+)[^,]*;base64,/.exec(dataUrl)?.[1]
  if (!type) return ''
  try {
    const content = await (await fetch(dataUrl)).blob()
    return writeFile(content, type.replace('/', '.'), { temporary: true })
  } catch (error) {
    console.warn('base64转换失败:', error)
    return ''
  }
}

/** The picture as a file of ours, wherever it comes from. */
export async function localImage(source: string): Promise<string> {
  if (source.startsWith('http')) return downloadFile(source)
  return source.startsWith('data:image/') ? convertBase64ToPath(source) : source
}
