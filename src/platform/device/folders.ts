import { openShelf } from '../shelf.ts'

type Access = { mode: 'readwrite' }

interface Folder extends FileSystemDirectoryHandle {
  requestPermission(access: Access): Promise<PermissionState>
}

type FolderPicker = (access: Access) => Promise<Folder>

export type FolderChoice = { ok: true; uri: string; name: string } | { ok: false; cancelled: boolean }

const folders = openShelf<Folder>('folders')

const picker = () => (globalThis as { showDirectoryPicker?: FolderPicker }).showDirectoryPicker

/** Where a browser offers no folders, files leave the app as downloads. */
export const canChooseFolder = () => !!picker()

/** The answer's `uri` stands for the folder from now on, after a reload too. */
export async function chooseFolder(): Promise<FolderChoice> {
  try {
    const folder = await picker()?.({ mode: 'readwrite' })
    if (!folder) return { ok: false, cancelled: false }
    const uri = `folder:${crypto.getRandomValues(new Uint32Array(2)).join('-')}`
    await (await folders).put(uri, folder)
    return { ok: true, uri, name: folder.name }
  } catch (error) {
    return { ok: false, cancelled: (error as Error).name === 'AbortError' }
  }
}

/** The browser may ask the user again first; false when he refuses or the folder is gone. */
export async function saveToFolder(uri: string, file: Blob, name: string): Promise<boolean> {
  try {
    const folder = await (await folders).get(uri)
    if ((await folder?.requestPermission({ mode: 'readwrite' })) !== 'granted') return false
    const entry = await folder?.getFileHandle(name, { create: true })
    const target = await entry?.createWritable()
    await target?.write(file)
    await target?.close()
    return !!target
  } catch (error) {
    console.warn('[Folders] cannot save', name, error)
    return false
  }
}
