import { onScopeDispose } from 'vue'

/** Settles when the browser has drawn what it has and nothing more urgent waits. */
export const whenIdle = () =>
  new Promise<void>((idle) => {
    // Safari has no notice of its own.
    if (typeof requestIdleCallback === 'function') requestIdleCallback(() => idle(), { timeout: 2000 })
    else setTimeout(idle, 200)
  })

/** For what a component prepares in advance: runs at the next idle moment, unless the component has gone by then. */
export function onIdle(job: () => unknown): void {
  let isGone = false
  onScopeDispose(() => (isGone = true))
  void whenIdle().then(() => isGone || job())
}

/** Settles when the next picture has been drawn. */
export const afterFrame = () => new Promise<void>((drawn) => requestAnimationFrame(() => setTimeout(drawn)))
