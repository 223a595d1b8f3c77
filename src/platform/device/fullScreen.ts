async function works(change: () => Promise<void>): Promise<boolean> {
  try {
    await change()
    return true
  } catch {
    return false
  }
}

/** False where the phone knows no full screen. */
export const enterFullScreen = () => works(() => document.documentElement.requestFullscreen({ navigationUI: 'hide' }))

export const leaveFullScreen = () => works(() => document.exitFullscreen())

type Lockable = ScreenOrientation & { lock(orientation: 'portrait' | 'landscape'): Promise<void> }

/** Browsers turn the screen in full screen only; it turns freely again when that ends. */
export const lockOrientation = (orientation: 'portrait' | 'landscape') =>
  works(() => (screen.orientation as Lockable).lock(orientation))
