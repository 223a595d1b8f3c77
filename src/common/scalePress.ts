let pressed: HTMLElement | null = null

function scale(element: HTMLElement, size: string, duration: number) {
  element.style.transition = `scale ${duration}ms ease-out`
  element.style.scale = size
}

/** Before something else answers the press: a menu, say. */
export function scalePressReset(): void {
  if (pressed) scale(pressed, '', 150)
  pressed = null
}

/**
 * `v-on="scalePress"` on a list: what is marked `data-press` in it shrinks under the finger in the same frame, where
 * `:active` waits until the browser knows that the finger does not scroll.
 */
export const scalePress = {
  pointerdown(event: PointerEvent) {
    scalePressReset()
    pressed = (event.target as Element).closest<HTMLElement>('[data-press]')
    if (pressed) scale(pressed, '0.96', 100)
  },
  pointerup: scalePressReset,
  pointercancel: scalePressReset,
  pointerleave: scalePressReset,
}
