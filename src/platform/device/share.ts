import { fileName, readFile } from '../files/index.ts'

/** Opens the system's share sheet; false when there is none or it refuses. Closing it again is no refusal. */
async function share(data: ShareData): Promise<boolean> {
  if (!navigator.canShare?.(data)) return false
  try {
    await navigator.share(data)
    return true
  } catch (error) {
    return (error as Error).name === 'AbortError'
  }
}

export const shareText = (text: string) => share({ text })

export async function shareFile(path: string): Promise<boolean> {
  const file = await readFile(path)
  return !!file && share({ files: [new File([file], fileName(path), { type: file.type })] })
}
