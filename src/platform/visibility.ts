import { effectScope, ref, watch } from 'vue'

const isShown = () => typeof document === 'undefined' || document.visibilityState === 'visible'

/** Whether the app itself is in front: its browser tab shown, its window not minimised. */
export const appVisible = ref(isShown())

if (typeof document !== 'undefined') {
  document.addEventListener('visibilitychange', () => {
    appVisible.value = isShown()
  })
}

/** Goes on until the answered function is called, whoever asked for it first. */
export function onAppVisibility(changed: (visible: boolean) => void): () => void {
  const scope = effectScope(true)
  scope.run(() => watch(appVisible, changed, { flush: 'sync' }))
  return () => scope.stop()
}
