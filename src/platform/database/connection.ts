/*
 * Carries database calls to SQLite, in a module worker or, where unit tests run, in the same
 * thread. The first call makes the connection and later ones share it. With a worker, each call
 * gets a number under which its promise waits for the reply; if the worker fails, the waiting
 * calls get code 500 and the next call starts a new one.
 */
import type { Call } from './desk.ts'
import type { PluginResult } from './types.ts'
import type { Message } from './worker.ts'

type Ask = (call: Call) => Promise<PluginResult<unknown>>

function startWorker(ended: () => void): Ask {
  const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' })
  const waiting = new Map<number, (result: PluginResult<unknown>) => void>()
  const post = (message: Message, files: Transferable[] = []) => worker.postMessage(message, files)
  let lastId = 0

  const tellVisibility = () => post({ hidden: document.visibilityState === 'hidden' })
  document.addEventListener('visibilitychange', tellVisibility)
  // The event tells of changes alone, so a window that opens hidden is reported here.
  tellVisibility()

  worker.onmessage = ({ data: { id, result } }) => {
    waiting.get(id)?.(result)
    waiting.delete(id)
  }
  worker.onerror = (event) => {
    event.preventDefault()
    document.removeEventListener('visibilitychange', tellVisibility)
    worker.terminate()
    ended()
    for (const answer of waiting.values()) answer({ code: 500, msg: event.message ?? '', data: null })
  }
  return (call) =>
    new Promise((answered) => {
      waiting.set(++lastId, answered)
      // The file's buffer is transferred, not copied, so the caller's array is empty afterwards.
      post({ id: lastId, call }, call.file ? [call.file.buffer] : [])
    })
}

async function openMemory(): Promise<Ask> {
  const [{ Desk }, { loadSqlite }, { createMemory }] = await Promise.all([
    import('./desk.ts'),
    import('./sqlite.ts'),
    import('./places/memory.ts'),
  ])
  const sqlite = await loadSqlite()
  const desk = new Desk(sqlite, createMemory(sqlite))
  return (call) => desk.answer(call)
}

/** Node, where unit tests run, has no such workers; a build leaves this road out. */
const inMemory = !import.meta.env.PROD && typeof Worker === 'undefined'

let connection: Ask | Promise<Ask> | undefined

/** Hands the call to SQLite, which starts with the first one. */
export async function ask(call: Call): Promise<PluginResult<unknown>> {
  // Stored before it is awaited, so calls made during the start share one SQLite.
  connection ??= inMemory
    ? openMemory()
    : startWorker(() => {
        connection = undefined
      })
  return (await connection)(call)
}
