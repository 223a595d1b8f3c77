import { computed, h, shallowRef } from 'vue'
import { currentPage } from '../pages/index.ts'
import LoadingMask from './LoadingMask.vue'
import { mountAbove } from './mount.ts'

const works = shallowRef<{ text: string; page: ReturnType<typeof currentPage> }[]>([])
/** A mask belongs to its page: it goes when that page is left, and comes back with it while the work goes on. */
const shown = computed(() => works.value.findLast((work) => work.page === currentPage()))

let isMounted = false

/** Keeps touches off the page until the answered function is called; a back press leaves the page as always. */
export function loading(text = '加载中...'): () => void {
  if (!isMounted) mountAbove(() => h(LoadingMask, { text: shown.value?.text }))
  isMounted = true
  const work = { text, page: currentPage() }
  works.value = [...works.value, work]
  return () => {
    works.value = works.value.filter((other) => other !== work)
  }
}
