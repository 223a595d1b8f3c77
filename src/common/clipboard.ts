/*
 * Copies text and reads it back: a failed copy is told to the user, a failed read is left to the
 * caller.
 */
import { readText, writeText } from '@/platform/device/clipboard'
import { showTip } from './tip'

export async function copyData(text: string): Promise<void> {
  if (text) showTip((await writeText(text)) ? '内容已复制' : '复制失败')
  else showTip('复制内容为空', 2000)
}

/** Rejects when the clipboard may not be read. */
export async function getClipboardData(): Promise<string> {
  const text = await readText()
  // Only null counts as failure; an empty text is returned as it is.
  if (text === null) throw new Error('获取剪贴板数据失败')
  return text
}
