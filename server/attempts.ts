const FREE = 5
const LONGEST_WAIT = 15 * 60_000
const FORGOTTEN = 60 * 60_000

/** Slows guessing down: after five failures each further attempt has to wait, twice as long every time. */
export function attemptGuard() {
  const failures = new Map<string, { count: number; until: number }>()

  return {
    /** Seconds to wait, 0 when the attempt may go on; it counts as failed until `succeeded` is told. */
    begin(key: string): number {
      const now = Date.now()
      for (const [old, { until }] of failures) {
        if (until + FORGOTTEN > now) break
        failures.delete(old)
      }
      const { count, until } = failures.get(key) ?? { count: 0, until: 0 }
      if (until > now) return Math.ceil((until - now) / 1000)
      const wait = count + 1 < FREE ? 0 : Math.min(30_000 * 2 ** (count + 1 - FREE), LONGEST_WAIT)
      failures.delete(key)
      failures.set(key, { count: count + 1, until: now + wait })
      return 0
    },
    succeeded: (key: string) => void failures.delete(key),
  }
}
