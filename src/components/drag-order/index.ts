import { nextTick, onScopeDispose, type Ref, shallowRef } from 'vue'

/** In px: a finger that has gone no further rests where it was. */
const SLOP = 15
/** In px from the upper and lower end of a scrolling list: there the list moves by itself. */
const EDGE = 70
/** In px a ms, right at the end. */
const EDGE_SPEED = 0.8
const SETTLE = { duration: 200, easing: 'cubic-bezier(0.2, 0.8, 0.2, 1)', fill: 'forwards' } as const

/** A tile in the hand: the place it came from and the one it is held over. After the drop it stands on both. */
interface Held {
  from: number
  to: number
  dropped: boolean
}

/** In px of the window: where the finger is, and how far it has come; the way that the list has scrolled counts too. */
interface Way {
  x: number
  y: number
  dx: number
  dy: number
}

interface Options {
  /** A copy of the tile, drawn while `held`, that follows the finger: `position: fixed; top: 0; left: 0`. */
  float: Readonly<Ref<HTMLElement | null>>
  tileAt: (index: number) => Element | null | undefined
  /** The copy of a list's row keeps its column. */
  isList?: boolean
  /** What the tiles lie in does not scroll when the finger comes near its end: they go as far as the finger does. */
  isStill?: boolean
  /** Answers the place that the tile is held over now; undefined leaves it where it was. */
  onMove: (way: Way, from: number) => number | undefined
  /** Puts the tile into its new place, at once. */
  onDrop: (from: number, to: number) => void
}

/** How many places of this size a way counts for: half a place down or right is one, half a place up or left none. */
export const stepsOf = (way: number, size: number) => Math.floor(way / size + 0.5)

/** The nearest place that the list has. */
export const within = (index: number, list: unknown[]) => Math.max(0, Math.min(index, list.length - 1))

/** The list after a drop. */
export function withMove<T>(list: T[], from: number, to: number): T[] {
  const moved = [...list]
  moved.splice(to, 0, ...moved.splice(from, 1))
  return moved
}

function scrollerOf(tile: Element): Element | null {
  for (let element = tile.parentElement; element; element = element.parentElement)
    if (element.scrollHeight > element.clientHeight && /auto|scroll/.test(getComputedStyle(element).overflowY))
      return element
  return null
}

/**
 * Orders tiles by hand. A long press on one calls `lift`; `v-on="area"` stands on an element around them as long as
 * they can be lifted. While `held`, the tile at `index` is drawn in the place `slotOf(index)`, and the held one not at all.
 */
export function useDragOrder({ float, tileAt, isList, isStill, onMove, onDrop }: Options) {
  const held = shallowRef<Held | null>(null)
  let finger = -1
  let start = { x: 0, y: 0, scrolled: 0 }
  let point = { x: 0, y: 0 }
  let moved = false
  let scroller: Element | null = null
  let frame = 0
  /** Where the tile was and where its copy stands without a transform. */
  let home: DOMRect
  let zero: DOMRect

  const shiftTo = (x: number, y: number) => `translate(${x - zero.left}px, ${y - zero.top}px)`

  async function lift({ pointerId, target, clientX: x, clientY: y }: PointerEvent, index: number): Promise<void> {
    const tile = tileAt(index)
    if (held.value || !tile) return
    finger = pointerId
    // A mouse, unlike a finger, is no longer heard once it has left the area.
    if (target instanceof Element) target.setPointerCapture(pointerId)
    scroller = isStill ? null : scrollerOf(tile)
    start = { x, y, scrolled: scroller?.scrollTop ?? 0 }
    point = { x, y }
    moved = false
    home = tile.getBoundingClientRect()
    held.value = { from: index, to: index, dropped: false }
    await nextTick()
    if (!float.value) return
    float.value.style.width = `${home.width}px`
    float.value.style.height = `${home.height}px`
    zero = float.value.getBoundingClientRect()
    follow()
    if (scroller) scrollAtEdge(performance.now())
  }

  /** Also for the page to call when something else than the finger has moved. */
  function follow(): void {
    if (!held.value || !float.value) return
    const dx = point.x - start.x
    const dy = point.y - start.y
    float.value.style.transform = shiftTo(home.left + (isList ? 0 : dx), home.top + dy)
    moved ||= Math.max(Math.abs(dx), Math.abs(dy)) > SLOP
    if (!moved) return
    const scrolled = (scroller?.scrollTop ?? 0) - start.scrolled
    const to = onMove({ ...point, dx, dy: dy + scrolled }, held.value.from) ?? held.value.to
    if (to !== held.value.to) held.value = { ...held.value, to }
  }

  function scrollAtEdge(before: number): void {
    frame = requestAnimationFrame((now) => {
      if (!scroller) return
      const { top, bottom } = scroller.getBoundingClientRect()
      const beyond = Math.min(point.y - top - EDGE, 0) + Math.max(point.y - bottom + EDGE, 0)
      const speed = Math.max(-1, Math.min(1, beyond / EDGE)) * EDGE_SPEED
      if (moved && speed) {
        scroller.scrollTop += speed * (now - before)
        follow()
      }
      scrollAtEdge(now)
    })
  }

  function move(event: PointerEvent): void {
    if (event.pointerId !== finger) return
    point = { x: event.clientX, y: event.clientY }
    follow()
  }

  async function drop(event: PointerEvent): Promise<void> {
    if (event.pointerId !== finger || !held.value) return
    finger = -1
    cancelAnimationFrame(frame)
    const { from, to } = held.value
    held.value = { from: to, to, dropped: true }
    if (from !== to) onDrop(from, to)
    await nextTick()
    await settleOn(tileAt(to))
    held.value = null
  }

  /** The page that it lies on may still be turning: then it goes after it. */
  async function settleOn(tile: Element | null | undefined): Promise<void> {
    let place: string | undefined
    while (tile && float.value) {
      const { left, top } = tile.getBoundingClientRect()
      if (place === shiftTo(left, top)) return
      place = shiftTo(left, top)
      await float.value.animate({ transform: place }, SETTLE).finished
    }
  }

  function slotOf(index: number): number {
    const { from, to } = held.value ?? { from: index, to: index }
    if (index === from) return to
    if (index > from && index <= to) return index - 1
    return index < from && index >= to ? index + 1 : index
  }

  /** The transform that takes the tile at `index` to its slot, where tiles of one size flow in so many columns. */
  function shiftOf(index: number, columns = 1): string | undefined {
    const slot = slotOf(index)
    if (slot === index) return
    const lines = Math.floor(slot / columns) - Math.floor(index / columns)
    return `translate(${((slot % columns) - (index % columns)) * 100}%, ${lines * 100}%)`
  }

  onScopeDispose(() => cancelAnimationFrame(frame))

  const area = {
    pointermove: move,
    pointerup: drop,
    pointercancel: drop,
    /** Or the browser would take the finger away to scroll. */
    touchmove: (event: TouchEvent) => held.value && event.preventDefault(),
  }
  return { held, slotOf, shiftOf, lift, follow, area }
}
