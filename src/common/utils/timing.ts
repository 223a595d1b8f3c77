type Timer = ReturnType<typeof setTimeout>

let pending: Timer | undefined
let resting = false

/** Of a burst of calls only the last runs, or only the first when `immediate`. The whole app shares one timer. */
export function debounce(job: () => void, wait = 500, immediate = false): void {
  const isFirst = pending === undefined
  clearTimeout(pending)
  pending = setTimeout(() => {
    pending = undefined
    if (!immediate) job()
  }, wait)
  if (immediate && isFirst) job()
}

/** One call in `wait` ms, at its start or at its end. The whole app shares one flag. */
export function throttle(job: () => void, wait = 500, immediate = true): void {
  if (resting) return
  resting = true
  setTimeout(() => {
    resting = false
    if (!immediate) job()
  }, wait)
  if (immediate) job()
}

export const sleep = (ms = 300) => new Promise<void>((done) => setTimeout(done, ms))
