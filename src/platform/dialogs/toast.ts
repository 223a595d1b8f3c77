import { h, shallowRef } from 'vue'
import { mountAbove } from './mount.ts'
import ToastText from './ToastText.vue'

export interface ToastOptions {
  icon?: 'success' | 'error' | 'loading'
  position?: 'bottom' | 'middle'
  /** Milliseconds. */
  duration?: number
}

const shown = shallowRef<(ToastOptions & { text: string }) | null>(null)

let isMounted = false
let dismiss = () => {}

/** Settles when the text has gone: its time is over, or a newer one took its place. */
export function toast(text: string, options: ToastOptions = {}): Promise<void> {
  if (!isMounted) mountAbove(() => h(ToastText, { toast: shown.value }))
  isMounted = true
  dismiss()
  shown.value = { text, ...options }
  return new Promise((gone) => {
    const timer = setTimeout(() => {
      shown.value = null
      gone()
    }, options.duration ?? 1500)
    dismiss = () => {
      clearTimeout(timer)
      gone()
    }
  })
}
