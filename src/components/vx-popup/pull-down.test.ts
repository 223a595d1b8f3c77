// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { usePullDown } from './pull-down'

const sheet = document.body.appendChild(document.createElement('section'))
const content = sheet.appendChild(document.createElement('div'))
// The test document has no layout, so the height is given; a third of it, 200 px, is the long way.
Object.defineProperty(sheet, 'offsetHeight', { value: 600 })

beforeEach(() => {
  content.removeAttribute('style')
  content.scrollTop = 0
})

/** Whether a finger that passes these heights, one every 16 ms, closes the sheet when it is lifted `rest` ms later. */
function closes(heights: number[], rest = 16) {
  const close = vi.fn()
  const pull = usePullDown(ref(sheet), close)
  const events = heights.map((clientY, index) => {
    const touches = [{ clientX: 0, clientY }]
    return { touches, target: content, timeStamp: index * 16, preventDefault() {} } as unknown as TouchEvent
  })
  pull.touchstart(events[0])
  for (const event of events.slice(1)) pull.touchmove(event)
  pull.touchend({ timeStamp: (heights.length - 1) * 16 + rest } as TouchEvent)
  return close.mock.calls.length > 0
}

test('a flick and a long pull close, a short pull and one taken back do not', () => {
  // Pulling starts at 10, and 15 px in 16 ms is about 0.94 px a ms, above FLICK.
  expect(closes([0, 10, 25, 40, 55])).toBe(true)
  // The finger rested for 200 ms, so its speed counts as 0, and 45 px are too short.
  expect(closes([0, 10, 25, 40, 55], 200)).toBe(false)
  expect(closes([0, 10, 100, 200, 300], 200)).toBe(true)
  // 270 px down would do, but the last move went up and so the speed is negative.
  expect(closes([0, 10, 300, 290, 280])).toBe(false)
  // The first move goes up, which settles that this touch is no pull; the 300 is ignored.
  expect(closes([100, 80, 60, 300])).toBe(false)
})

test('scrolled content and what follows the finger by itself keep their touches', () => {
  content.scrollTop = 20
  expect(closes([0, 10, 100, 200, 300])).toBe(false)
  content.scrollTop = 0
  content.style.touchAction = 'none'
  expect(closes([0, 10, 100, 200, 300])).toBe(false)
})
