import { readFile } from '@/platform/files'
import { uploadForm } from '@/platform/http'
import { request } from './request'

interface UploadOptions {
  /** Path of one of our files. */
  file: string
  /** What the file is for, such as "notebook" or "pet_avatar". */
  scene: string
  /** "" takes the file's own. */
  fileType?: string
  /** 1 for what serves a single operation. */
  is_temp?: 0 | 1
}

interface Ticket {
  upload_url: string
  token: string
  key: string
  record_id: string | number
}

const extensionOf = (path: string) => /\.([^./]*)$/.exec(path)?.[1].toLowerCase() ?? ''

/** Puts a file into the cloud storage; answers its public address, null on every failure. */
export async function uploadFile({
  file,
  scene,
  fileType = 'png',
  is_temp = 0,
}: UploadOptions): Promise<string | null> {
  const content = file && scene ? await readFile(file) : null
  if (!content) return null
  const ticket = await request<Ticket | null>({
    url: '/api/v1/file/getToken',
    method: 'post',
    data: { file_type: fileType || extensionOf(file), scene, size: content.size, is_temp },
  })
  if (!ticket.ok || !ticket.data) return null
  const { upload_url, token, key, record_id } = ticket.data
  try {
    const fields = { fileName: key, token, key, 'x:id': String(record_id) }
    const { status, body } = await uploadForm({ url: upload_url, file, fields })
    const stored = body as { code?: number; url?: string }
    return (status === 200 && stored?.code === 0 && stored.url) || null
  } catch (error) {
    console.warn('上传文件失败:', error)
    return null
  }
}
