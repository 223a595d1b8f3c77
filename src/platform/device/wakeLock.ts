import { appVisible, onAppVisibility } from '../visibility.ts'

let lock: Promise<WakeLockSentinel | undefined> | undefined
let holders = 0

function settle() {
  if (holders && appVisible.value) {
    lock ??= navigator.wakeLock?.request('screen').catch(() => undefined)
  } else {
    void lock?.then((held) => held?.release())
    lock = undefined
  }
}

// Browsers end the lock themselves when the app is hidden.
onAppVisibility(settle)

/** Keeps the screen lit, where the phone allows it, until the result is called. */
export function keepScreenOn(): () => void {
  holders++
  settle()
  let over = false
  return () => {
    if (over) return
    over = true
    holders--
    settle()
  }
}
