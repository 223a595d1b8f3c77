import { type Component, createApp } from 'vue'

/** Puts a component above all pages; call the result to take it away. */
export function mountAbove(component: Component): () => void {
  const place = document.body.appendChild(document.createElement('div'))
  const app = createApp(component)
  app.mount(place)
  return () => {
    app.unmount()
    place.remove()
  }
}
