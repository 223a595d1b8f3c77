/*
 * Lists, uploads and restores backups kept on the server. An upload collects all tables into one
 * document, asks the server for a ticket and sends the file to the address in it; a restore
 * downloads the document, reads it and hands the result to the database. API requests go through
 * `call`, which renews an expired token. Failures come back as results with ok false, and an empty
 * msg leaves the wording to the caller.
 */
import { type RequestOptions, request } from '@/common/request'
import { refreshAccessToken } from '@/common/tokenStore'
import type { DbResult } from '@/database'
import { readFile, removeFile, writeFile } from '@/platform/files'
import { download, uploadForm } from '@/platform/http'
import { readDocument } from './readDocument'
import { type RestoreProgress, restoreFromJsonData } from './restoreDocument'
import { documentFileName } from './texts'
import { getAllTablesData } from './writeDocument'

export interface CloudBackupItem {
  /** Seconds, or a date and time as text. */
  create_time?: number | string
  /** In bytes. */
  file_size?: number
  /**
   * May be absent even though the backup is listed; a restore then fails before any download.
   */
  backup_url?: string
}

/**
 * Leave to upload one file: where to send it, and the fields that have to go with it.
 */
interface Ticket {
  upload_url: string
  token: string
  key: string
  record_id: string | number
}

const failure = (msg = '') => ({ ok: false, msg, data: null }) as const

/** The page tells of failures itself, so an expired token is renewed here. */
async function call<T>(options: RequestOptions) {
  const ask = () => request<T | null>({ ...options, silent: true })
  const reply = await ask()
  // Asks a second time only after a 401 and a successful renewal. The second reply is final, so a
  // server that keeps answering 401 causes no loop.
  return reply.code === 401 && (await refreshAccessToken()) === 'renewed' ? ask() : reply
}

/** Null when the server cannot be asked. */
export async function checkTodayBackup() {
  const url = '/api/v1/backup/check-today'
  const reply = await call<{ has_today_backup?: boolean; backup?: CloudBackupItem }>({ url })
  return reply.ok ? reply.data : null
}

/** The newest first. A server may know that there is a backup and still not offer it. */
export async function getBackupList(): Promise<{ hasBackup: boolean; list: CloudBackupItem[] }> {
  const data = { page: 1, page_size: 10 }
  const recent = await call<{ list?: CloudBackupItem[] }>({ url: '/api/v1/backup/list', data })
  // An empty list is an answer too and means no backup. Only a failed request or a reply without a
  // list leads to the question for the last backup.
  if (recent.ok && recent.data?.list) return { hasBackup: recent.data.list.length > 0, list: recent.data.list }
  const last = await call<{ has_backup?: boolean; backup?: CloudBackupItem }>({ url: '/api/v1/backup/last' })
  if (!last.ok || !last.data) return { hasBackup: false, list: [] }
  // With has_backup true and no backup in the reply, this gives hasBackup true beside an empty
  // list.
  return { hasBackup: !!last.data.has_backup, list: last.data.backup ? [last.data.backup] : [] }
}

async function uploadBackupToCloud(document: Blob): Promise<DbResult> {
  const data = { backup_type: 'manual', remark: '手动备份' }
  const reply = await call<Ticket>({ url: '/api/v1/backup/token', method: 'post', data })
  // Stops before a file is written, so there is nothing to clean up on this path.
  if (!reply.ok) return failure(reply.msg || '获取上传凭证失败')
  if (!reply.data) return failure()
  const { upload_url, token, key, record_id } = reply.data
  // The upload takes a file and not a Blob, so the document is written to a temporary one first.
  const file = await writeFile(document, documentFileName(), { temporary: true })
  try {
    // Form fields are text, so a numeric record_id is converted: 42 is sent as '42'.
    const { status } = await uploadForm({ url: upload_url, file, fields: { token, key, 'x:id': String(record_id) } })
    return status === 200 ? { ok: true, msg: '', data: null } : failure()
  } catch (error) {
    console.warn('上传云端备份失败:', error)
    return failure()
  } finally {
    // Runs after success, refusal and error alike. The result does not wait for the removal.
    void removeFile(file)
  }
}

/** Answers how many tables went out. */
export async function backUpToCloud(tell: (text: string) => void): Promise<DbResult<number>> {
  const backup = await getAllTablesData(tell)
  // Passed on unchanged, so the reason, such as a table that could not be read, reaches the page.
  if (!backup.ok) return backup
  tell('正在上传云端备份...')
  const uploaded = await uploadBackupToCloud(backup.data.file)
  // The upload itself answers null as data; the number of tables is put in its place.
  return uploaded.ok ? { ...uploaded, data: backup.data.tableCount } : uploaded
}

async function downloadDocument(url = ''): Promise<DbResult<Blob>> {
  if (!url) return failure('云端备份地址不存在')
  try {
    const { status, path } = await download(url)
    // A refused download may still have produced a file, so the status is checked before anything
    // is read as a backup.
    if (status !== 200) return failure(`HTTP ${status}`)
    const document = await readFile(path)
    return document ? { ok: true, msg: '', data: document } : failure()
  } catch (error) {
    console.warn('下载云端备份失败:', error)
    return failure()
  }
}

export async function restoreCloudBackup(item: CloudBackupItem, onProgress: (progress: RestoreProgress) => void) {
  const document = await downloadDocument(item.backup_url)
  if (!document.ok) return document
  return readDocument(document.data, async (backup) => {
    const restored = await restoreFromJsonData(backup, onProgress)
    // The message of a failed restore is dropped here, while a successful one is passed on with
    // its count and warnings.
    return restored.ok ? restored : failure()
  })
}
