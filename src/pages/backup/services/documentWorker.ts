import { type NormalizedBackup, normalizeBackupData, type Slice } from './normalizeDocument'

/** The document comes first; every message after it asks for the next slice, and the last one gets none. */
export type Reading = { ok: true; backup: Omit<NormalizedBackup, 'slices'> } | { ok: false; msg: string }

let slices: Iterator<Slice>

async function read(document: Blob): Promise<Reading> {
  try {
    const { slices: all, ...backup } = normalizeBackupData(await document.text())
    slices = all
    return { ok: true, backup }
  } catch (error) {
    return { ok: false, msg: (error as Error).message }
  }
}

addEventListener('message', async ({ data }: MessageEvent<Blob | undefined>) =>
  postMessage(data ? await read(data) : slices.next().value),
)
