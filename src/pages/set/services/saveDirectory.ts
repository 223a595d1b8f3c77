import type { FolderChoice } from '@/platform/device/folders'
import { storage } from '@/platform/storage'

/** Holds JSON text: {uri, name}. */
const KEY = 'app_save_directory'

const nameIn = (text: string): string => {
  try {
    return JSON.parse(text).name
  } catch {
    return ''
  }
}

/** Null while files go to the default folder. */
export function saveDirectoryName(): string | null {
  const stored = storage.get<string>(KEY)
  return stored ? nameIn(stored) || '已选择自定义目录' : null
}

export const keepSaveDirectory = ({ uri, name }: Extract<FolderChoice, { ok: true }>) =>
  storage.set(KEY, JSON.stringify({ uri, name: name || '自定义目录' }))

export const forgetSaveDirectory = () => storage.remove(KEY)
