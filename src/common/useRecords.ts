import { ref, shallowRef } from 'vue'

/** The answer of the database, or of a request. */
type Found<T> = { ok: true; data: T } | { ok: false }

/** What a page shows of its records. The newest reading wins; until it has ended, `data` stays as it was. */
export function useRecords<T>(read: () => Promise<Found<T>>, initial: T) {
  const data = shallowRef(initial)
  /** "loading" only as long as there is nothing to show. */
  const status = ref<'loading' | 'ready' | 'error'>('loading')
  let newest = 0

  async function reload(): Promise<void> {
    const turn = ++newest
    if (status.value === 'error') status.value = 'loading'
    const found = await read()
    if (turn !== newest) return
    status.value = found.ok ? 'ready' : 'error'
    if (found.ok) data.value = found.data
  }

  return { data, status, reload }
}
