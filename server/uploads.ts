import { rm } from 'node:fs/promises'
import { type DataFolder, replaceFile } from './data.ts'
import { fileType, isAsAnnounced } from './fileType.ts'
import { hashSecret, newSecret, secretMatches } from './secrets.ts'

const TICKET_TIME = 10 * 60_000
const TEMPORARY_TIME = 24 * 60 * 60_000
const MEGABYTE = 2 ** 20

export type Purpose = 'file' | 'backup'

export const SIZE_LIMITS: Record<Purpose, number> = { file: 20 * MEGABYTE, backup: 256 * MEGABYTE }

interface Upload {
  userId: number
  purpose: Purpose
  type: string
  temporary: boolean
  token: string
  /** When the ticket ends, or for a temporary file the file itself. */
  until: number
  used: boolean
  file?: StoredFile
}

export interface StoredFile {
  name: string
  size: number
  at: number
}

/** A ticket lets its holder store one file; the file's name can't be guessed, so knowing it is the right to read it. */
export function openUploads(data: DataFolder) {
  const uploads = data.file<Record<string, Upload>>('uploads', {})
  const pathOf = (name: string) => data.path('files', name)

  const removeExpired = async () => {
    const expired = await uploads.change((all) => {
      const gone = Object.entries(all).filter(([, upload]) => upload.until < Date.now())
      for (const [id] of gone) delete all[id]
      return gone.flatMap(([, upload]) => upload.file?.name ?? [])
    })
    await Promise.all(expired.map((name) => rm(pathOf(name), { force: true })))
  }

  return {
    folder: data.path('files'),

    async issue(userId: number, purpose: Purpose, type: string, temporary = false) {
      await removeExpired()
      const [id, token] = [newSecret(), newSecret()]
      await uploads.change((all) => {
        all[id] = {
          userId,
          purpose,
          type,
          temporary,
          token: hashSecret(token),
          until: Date.now() + TICKET_TIME,
          used: false,
        }
      })
      return { id, token }
    },

    /** The ticket while it is good for an upload. */
    async open(id: string) {
      const all = await uploads.read()
      const upload = Object.hasOwn(all, id) ? all[id] : null
      return upload && !upload.used && upload.until > Date.now() ? upload : null
    },

    /** Stores the file and uses the ticket up; null when the ticket or the file is not what it should be. */
    async store(id: string, token: string, content: Uint8Array): Promise<StoredFile | null> {
      const type = fileType(content)
      const allowed = await uploads.change((all) => {
        const upload = Object.hasOwn(all, id) ? all[id] : null
        if (!upload || upload.used || upload.until < Date.now() || !secretMatches(token, upload.token)) return false
        upload.used = true
        return isAsAnnounced(type, upload.type)
      })
      if (!allowed) return null

      const file = { name: `${id}.${type}`, size: content.length, at: Date.now() }
      await replaceFile(pathOf(file.name), content)
      await uploads.change((all) => {
        all[id].file = file
        all[id].until = all[id].temporary ? file.at + TEMPORARY_TIME : Number.MAX_SAFE_INTEGER
      })
      return file
    },

    /** A user's stored files, newest first. */
    async storedBy(userId: number, purpose: Purpose) {
      return Object.values(await uploads.read())
        .filter((upload) => upload.userId === userId && upload.purpose === purpose)
        .flatMap((upload) => upload.file ?? [])
        .sort((a, b) => b.at - a.at)
    },
  }
}

export type Uploads = ReturnType<typeof openUploads>
