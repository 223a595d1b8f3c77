import { onAppVisibility } from './visibility.ts'

/**
 * Keeps the built app in the browser, so that it opens without a network. A new build is fetched quietly and shows at
 * the next start. Browsers allow this on https and localhost only, and not with a certificate they do not trust.
 */
export async function keepOffline() {
  if (!import.meta.env.PROD || !navigator.serviceWorker) return
  const registration = await navigator.serviceWorker.register('/sw.js').catch(console.info)
  if (!registration) return
  onAppVisibility((visible) => visible && registration.update().catch(() => {}))

  const { active } = await navigator.serviceWorker.ready
  const entry = document.querySelector<HTMLScriptElement>('script[type=module]')
  if (entry) active?.postMessage(new URL(entry.src).pathname)
}
