import { computed, type InjectionKey, inject, onMounted, onScopeDispose, watch } from 'vue'
import { appVisible } from '../visibility.ts'
import type { PageStack } from './stack.ts'
import type { Page } from './types.ts'

/** Given by the host that draws a page to everything inside it. */
export const PAGE_KEY: InjectionKey<{ page: Page; stack: PageStack }> = Symbol('page')

function useHost() {
  const host = inject(PAGE_KEY)
  if (!host) throw new Error('only components inside a page know their page')
  return host
}

/** The page this component stands in: its query, its opener's channel, its title. */
export const usePage = () => useHost().page

function useVisible() {
  const { page, stack } = useHost()
  return computed(() => appVisible.value && stack.top.value === page)
}

/** Runs when the page comes to the front: opened, uncovered, or the app itself shown again. */
export function onPageShow(shown: () => void) {
  const visible = useVisible()
  onMounted(() => {
    if (visible.value) shown()
    watch(visible, (now) => now && shown(), { flush: 'post' })
  })
}

/** Runs when the page is covered or the app itself is hidden. A page that closes ends with `onUnmounted`. */
export function onPageHide(hidden: () => void) {
  watch(useVisible(), (now) => now || hidden(), { flush: 'post' })
}

/** `keeps` answers true when it has dealt with the wish to go back and the page shall stay. */
export function onPageBack(keeps: () => boolean) {
  const { page, stack } = useHost()
  onScopeDispose(stack.holdBack(page, keeps))
}

/** What the platform tells the page: "bar-button" (left or right), "network-restored". */
export function onPageSignal<T>(name: string, heard: (data: T) => void) {
  onScopeDispose(useHost().page.signals.on<T>(name, heard))
}
