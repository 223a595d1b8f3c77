import { ref } from 'vue'
import { afterFrame, onIdle } from '@/platform/idle'

const rehearsed = new Set<string>()

/**
 * The first sheet of a kind takes a slow phone twice as long as the next: its code is compiled, its fonts are looked
 * up. So one of each kind is drawn for a moment, unseen, while the page has nothing else to do.
 */
export function useRehearsal(kind: string | undefined) {
  const isRehearsing = ref(false)
  if (kind && !rehearsed.has(kind))
    onIdle(async () => {
      if (rehearsed.has(kind)) return
      rehearsed.add(kind)
      isRehearsing.value = true
      await afterFrame()
      isRehearsing.value = false
    })
  return isRehearsing
}
