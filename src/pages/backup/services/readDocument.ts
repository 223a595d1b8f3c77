/*
 * Has a worker parse the document and fetches the result by question and answer. The first message
 * carries the blob and brings back the reading; each later one is empty and asks for the next
 * slice.
 */
import type { DbResult } from '@/database'
import type { Reading } from './documentWorker'
import type { NormalizedBackup, Slice } from './normalizeDocument'

/** Reads a backup document beside the page, which a large one would stop for seconds, and hands it to `use`. */
export async function readDocument<T>(
  document: Blob,
  use: (backup: NormalizedBackup) => Promise<DbResult<T>>,
): Promise<DbResult<T>> {
  const worker = new Worker(new URL('./documentWorker.ts', import.meta.url), { type: 'module' })
  // One question at a time: a new call replaces the handlers of the one before.
  const ask = <Answer>(question?: Blob) =>
    new Promise<Answer>((answered, failed) => {
      worker.onmessage = ({ data }) => answered(data)
      worker.onerror = ({ message }) => failed(new Error(message))
      worker.postMessage(question)
    })
  async function* slices() {
    for (let slice = await ask<Slice>(); slice; slice = await ask<Slice>()) yield slice
  }
  try {
    const reading = await ask<Reading>(document)
    // `await` matters here: without it `finally` would end the worker while `use` still asks for
    // slices.
    return reading.ok ? await use({ ...reading.backup, slices: slices() }) : { ...reading, data: null }
  } catch (error) {
    console.warn('[Backup] cannot read the document', error)
    return { ok: false, msg: '', data: null }
  } finally {
    worker.terminate()
  }
}
