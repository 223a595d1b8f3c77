/*
 * Shows the demo of every component as a page of one small app. The glob yields a loader per demo,
 * and the folder names that key these loaders serve as the paths of the pages and as the buttons
 * of the contents page. The page stack loads a demo when its page opens, and the root component
 * draws whatever pages the stack holds alive.
 */
import { createPinia } from 'pinia'
import { type Component, createApp, h } from 'vue'
import { openPage, startPages } from '@/platform/pages'
import PageHost from '@/platform/pages/PageHost.vue'
import { applyRootTheme, rootTheme } from '@/platform/theme'
import '@/platform/theme/tokens.css'
import '@/platform/theme/base.css'
import '@/platform/theme/button.css'
import '@/platform/theme/field.css'

/** Every component's demo.vue is a page of its own here: /gallery/#/vx-icon */
const files = import.meta.glob<{ default: Component }>(['../src/components/*/demo.vue', '../src/platform/*/demo.vue'])
/**
 * The last folder names the demo: ../src/components/vx-icon/demo.vue becomes vx-icon. Of two
 * folders with the same name, the later one would win.
 */
const demos = Object.fromEntries(Object.entries(files).map(([file, load]) => [file.split('/').at(-2) ?? file, load]))

const switchTheme = () => applyRootTheme(rootTheme() === 'app-theme-dark' ? 'app-theme-light' : 'app-theme-dark')

const Contents: Component = () =>
  h('main', { style: 'display: grid; gap: 8px; padding: 16px' }, [
    h('button', { class: 'vx-btn primary', onClick: switchTheme }, '换主题'),
    ...Object.keys(demos).map((name) => h('button', { class: 'vx-btn', onClick: () => openPage(`/${name}`) }, name)),
  ])

applyRootTheme(rootTheme())
const stack = await startPages({
  entries: ['contents', ...Object.keys(demos)].map((path) => ({ path, title: path })),
  loaders: { contents: async () => ({ default: Contents }), ...demos },
  onFailure: console.error,
})
// The key ties each host to its page, so a page keeps its state while others come and go around
// it.
createApp({ render: () => stack.alive.value.map((page) => h(PageHost, { key: page.id, page, stack })) })
  .use(createPinia())
  .mount('#app')
