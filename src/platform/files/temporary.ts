import { openShelf, type Shelf } from '../shelf.ts'

/** Held by every open window, so that a new one sees whether it is alone. */
const IN_USE = 'vexlo-temporary-files'

/** A reload or the browser's back button goes on with the pages that were open, and with their files. */
const goesOn = () => {
  const [start] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[]
  return start?.type === 'reload' || start?.type === 'back_forward'
}

/** A new start throws the temporary files of the last one away before anything else happens to them. */
export async function openTemporary(): Promise<Shelf<Blob>> {
  const shelf = await openShelf<Blob>('temporary')
  const clear = () => shelf.clear().catch(console.warn)
  const locks = globalThis.navigator?.locks
  if (!goesOn()) await (locks ? locks.request(IN_USE, { ifAvailable: true }, (alone) => alone && clear()) : clear())
  if (locks) {
    await new Promise<void>((held) => {
      const untilClosed = new Promise(() => {})
      void locks.request(IN_USE, { mode: 'shared' }, () => {
        held()
        return untilClosed
      })
    })
  }
  return shelf
}
