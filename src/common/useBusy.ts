import { ref } from 'vue'

/** For what must not run twice at once: while one job runs, `run` ignores every other. */
export function useBusy() {
  const busy = ref(false)

  async function run(job: () => Promise<unknown>): Promise<void> {
    if (busy.value) return
    busy.value = true
    try {
      await job()
    } finally {
      busy.value = false
    }
  }

  return { busy, run }
}
