import { ref } from 'vue'
import { useBusy } from '@/common/useBusy'
import { loading } from '@/platform/dialogs'

/** A sheet that stays, with what was typed and a line that says why, until its write has succeeded. */
export function useFormSheet() {
  const isOpen = ref(false)
  const errorMsg = ref('')
  const { run } = useBusy()

  function show() {
    errorMsg.value = ''
    isOpen.value = true
  }

  function close() {
    isOpen.value = false
  }

  /** `write` answers what went wrong, if anything did. */
  const submit = (waitText: string, write: () => Promise<string | undefined>) =>
    run(async () => {
      const done = loading(waitText)
      errorMsg.value = (await write().finally(done)) ?? ''
      if (!errorMsg.value) close()
    })

  return { isOpen, errorMsg, show, close, submit }
}
