/** Settles when the browser has drawn what it has and nothing more urgent waits. */
export const whenIdle = () =>
  new Promise<void>((idle) => {
    // Safari has no notice of its own.
    if (typeof requestIdleCallback === 'function') requestIdleCallback(() => idle(), { timeout: 2000 })
    else setTimeout(idle, 200)
  })
