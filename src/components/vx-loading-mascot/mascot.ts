export interface MascotConfig {
  /** Side of its square box, in units of which 750 span the screen's width. */
  size: number
  /** Frames per second. */
  fps: number
  /** Path of an animated picture, shown instead of the frames. */
  gif: string
  frames: string[]
}

/** Without pictures there is no mascot, and placeholders show a turning ring. */
export const MASCOT: MascotConfig = { size: 160, fps: 12, gif: '', frames: [] }

export const hasMascot = () => !!MASCOT.gif || MASCOT.frames.length > 0
