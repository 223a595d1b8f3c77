import { openShelf, type Shelf } from '../shelf.ts'

/** Safari's private windows keep bytes, but no blobs. */
export type Kept = Blob | { bytes: ArrayBuffer; type: string }

/** Held by every open window, so that a new one sees whether it is alone. */
const IN_USE = 'vexlo-temporary-files'

/** A reload or the browser's back button goes on with the pages that were open, and with their files. */
const goesOn = () => {
  const [start] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[]
  return start?.type === 'reload' || start?.type === 'back_forward'
}

/** A new start throws the temporary files of the last one away before anything else happens to them. */
export async function openTemporary(): Promise<Shelf<Kept>> {
  const shelf = await openShelf<Kept>('temporary')
  const clear = () => shelf.clear().catch(console.warn)
  const locks = globalThis.navigator?.locks
  if (!locks) {
    if (!goesOn()) await clear()
    return shelf
  }
  if (!goesOn()) await locks.request(IN_USE, { ifAvailable: true }, (alone) => alone && clear()).catch(console.warn)
  await new Promise<void>((ready) => {
    const untilClosed = new Promise(() => {})
    const hold = () => {
      ready()
      return untilClosed
    }
    locks.request(IN_USE, { mode: 'shared' }, hold).catch(() => ready())
  })
  return shelf
}
