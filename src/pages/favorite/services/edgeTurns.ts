/** In ms: a finger that only passes an edge turns no page. */
const REST = 300
/** In ms, from one turn to the next: time to see where one is. */
const BETWEEN = 800

/** Turns the page once each time that the finger comes to rest at an edge: -1 is the left one, 1 the right one, 0 none. */
export function useEdgeTurns(turn: (step: number) => void) {
  let edge = 0
  let earliest = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  return function noteEdge(now: number): void {
    if (now === edge) return
    edge = now
    clearTimeout(timer)
    if (!edge) return
    timer = setTimeout(
      () => {
        earliest = performance.now() + BETWEEN
        turn(edge)
      },
      Math.max(REST, earliest - performance.now()),
    )
  }
}
