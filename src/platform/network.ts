/** False only when the device surely has no network; true does not promise that a server answers. */
export const isOnline = () => navigator.onLine

/** Call the result to hear no more. */
export function onNetworkChange(changed: (online: boolean) => void): () => void {
  const tell = () => changed(isOnline())
  addEventListener('online', tell)
  addEventListener('offline', tell)
  return () => {
    removeEventListener('online', tell)
    removeEventListener('offline', tell)
  }
}
