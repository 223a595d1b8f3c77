import { type Component, defineAsyncComponent, h, shallowRef } from 'vue'
import VxPlaceholder from '@/components/vx-placeholder/vx-placeholder.vue'

/** A view that needs the database: it is loaded when its tab is first visited, and not with the start page. */
export function lateView(loader: () => Promise<{ default: Component }>) {
  const retry = shallowRef<() => void>()

  function onRetry() {
    retry.value?.()
    retry.value = undefined
  }

  return defineAsyncComponent({
    loader,
    delay: 0,
    loadingComponent: () => h(VxPlaceholder, { type: retry.value ? 'error' : 'loading', onRetry }),
    onError: (_, again) => (retry.value = again),
  })
}
