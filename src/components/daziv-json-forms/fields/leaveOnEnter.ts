/** Closes the keyboard; an Enter that only ends a word of an input method doesn't. */
export function leaveOnEnter(event: KeyboardEvent): void {
  if (!event.isComposing) (event.target as HTMLElement).blur()
}
