import { ref, watch } from 'vue'

const isShown = () => typeof document === 'undefined' || document.visibilityState === 'visible'

/** Whether the app itself is in front: its browser tab shown, its window not minimised. */
export const appVisible = ref(isShown())

if (typeof document !== 'undefined') {
  document.addEventListener('visibilitychange', () => {
    appVisible.value = isShown()
  })
}

export const onAppVisibility = (changed: (visible: boolean) => void) => watch(appVisible, changed, { flush: 'sync' })
