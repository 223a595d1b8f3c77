import { nextTick, type Ref } from 'vue'

/** In px a ms; slower than this the finger was not throwing the sheet away. */
const FLICK = 0.5
/** In ms; a finger that moved no later than this before its lift had come to rest. */
const REST = 60
/** In px; the way after which a touch has a direction. */
const SLOP = 4

/** Whether something between the touched element and the sheet needs the way down for itself. */
function isTaken(touched: EventTarget | null, sheet: Element) {
  for (let element = touched as Element | null; element && element !== sheet; element = element.parentElement)
    if (element.scrollTop > 0 || getComputedStyle(element).touchAction === 'none') return true
  return false
}

/**
 * A sheet follows the finger down; pulled far or flicked, it asks to be closed and goes on at the finger's speed.
 * A wheel or a slider inside the sheet keeps its touches with `touch-action: none`.
 */
export function usePullDown(sheet: Readonly<Ref<HTMLElement | null>>, close: () => void) {
  let state: 'new' | 'pull' | 'other' = 'other'
  let start = { x: 0, y: 0 }
  let last = { y: 0, time: 0 }
  let speed = 0

  function touchstart(event: TouchEvent) {
    const { clientX: x, clientY: y } = event.touches[0]
    start = { x, y }
    state = event.touches.length > 1 || !sheet.value || isTaken(event.target, sheet.value) ? 'other' : 'new'
  }

  function touchmove(event: TouchEvent) {
    if (state === 'other' || event.defaultPrevented || !sheet.value) return
    const { clientX: x, clientY: y } = event.touches[0]
    if (state === 'new') {
      if (Math.hypot(x - start.x, y - start.y) < SLOP) return
      state = y - start.y > Math.abs(x - start.x) ? 'pull' : 'other'
      if (state === 'other') return
      start.y = last.y = y
    }
    event.preventDefault()
    speed = (y - last.y) / Math.max(event.timeStamp - last.time, 1)
    last = { y, time: event.timeStamp }
    sheet.value.style.transitionDuration = '0s'
    sheet.value.style.translate = `0 ${Math.max(y - start.y, 0)}px`
  }

  function touchend(event: TouchEvent) {
    if (state !== 'pull' || !sheet.value) return
    state = 'other'
    const height = sheet.value.offsetHeight
    if (event.timeStamp - last.time > REST) speed = 0
    if (speed > FLICK || (speed >= 0 && last.y - start.y > height / 3)) {
      // The closing curve of the styles begins at twice its mean speed.
      sheet.value.style.transitionDuration = `${Math.min(Math.max((2 * height) / speed, 100), 300)}ms`
      close()
    }
    // What its owner keeps open goes back to its place.
    void nextTick(() => {
      if (sheet.value) sheet.value.style.translate = sheet.value.style.transitionDuration = ''
    })
  }

  return { touchstart, touchmove, touchend, touchcancel: touchend }
}
