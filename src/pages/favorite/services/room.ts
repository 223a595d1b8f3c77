import { onMounted, onUnmounted, type Ref, ref } from 'vue'

/** In px: a page, and what lies over its upper and its lower end. */
export interface Room {
  width: number
  height: number
  above: number
  below: number
}

type Part = Readonly<Ref<HTMLElement | null>>

/** Follows what is drawn; nothing has a size before that. */
export function useRoom(page: Part, above: Part, below: Part) {
  const room = ref<Room>({ width: 0, height: 0, above: 0, below: 0 })

  function measure() {
    // A covered page has no size: it keeps the one it had.
    if (!page.value?.clientWidth || !above.value || !below.value) return
    const { clientWidth: width, clientHeight: height } = page.value
    room.value = { width, height, above: above.value.clientHeight, below: below.value.clientHeight }
  }

  const observer = new ResizeObserver(measure)
  onMounted(() => {
    measure()
    for (const part of [page, above, below]) if (part.value) observer.observe(part.value)
  })
  onUnmounted(() => observer.disconnect())
  return room
}
