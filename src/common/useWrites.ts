import type { DbResult } from '@/database'
import { type ModalOptions, modal } from '@/platform/dialogs'
import { showTip } from './tip'
import { useBusy } from './useBusy'

type Write = () => Promise<DbResult<unknown>>

/** What the user does to the records on screen: one write at a time, `reload` after it, then the word how it went. */
export function useWrites(reload: () => Promise<unknown>) {
  const { run } = useBusy()

  async function write(job: Write, done: string, failed: string): Promise<boolean> {
    let isWritten = false
    await run(async () => {
      const written = await job()
      isWritten = written.ok
      if (isWritten) await reload()
      const text = isWritten ? done : failed
      if (text) showTip(text)
    })
    return isWritten
  }

  /** Answers whether it is saved: only then may a form close. */
  const save = (job: Write, done = '') => write(job, done, '保存失败，请重试')

  /** Asks first. */
  async function remove(question: ModalOptions, job: Write, done = '已删除'): Promise<boolean> {
    const isSure = await modal({ confirmText: '删除', confirmColor: '#ef4444', ...question })
    return isSure && write(job, done, '删除失败，请重试')
  }

  return { save, remove }
}
