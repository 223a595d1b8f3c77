let highest = 10

/** What opens last lies on top, whatever its place in the page. */
export const nextHeight = () => ++highest
