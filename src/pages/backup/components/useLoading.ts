import { ref } from 'vue'

export interface Loading {
  show: boolean
  text: string
  /** While rows are restored: those done so far, and all of them. */
  current?: number
  total?: number
}

/** What a section's `loading-popup` tells. */
export function useLoading() {
  const loading = ref<Loading>({ show: false, text: '处理中...' })

  function showLoading(text: string, progress?: { current: number; total: number }) {
    loading.value = { show: true, text, ...progress }
  }

  function hideLoading() {
    loading.value = { ...loading.value, show: false }
  }

  return { loading, showLoading, hideLoading }
}
