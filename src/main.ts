import '@/platform/theme/tokens.css'
import '@/platform/theme/base.css'
import '@/platform/theme/button.css'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { startPages } from '@/platform/pages'
import type { PageLoader } from '@/platform/pages/stack'
import { openStorage } from '@/platform/storage'
import { applyBarStyle, rootTheme } from '@/platform/theme'
import App from './App.vue'
import { PAGES } from './pages'

const files = import.meta.glob<{ default: import('vue').Component }>(['./pages/*/*.vue', './tools/*/*.vue'])
const loaders: Record<string, PageLoader> = {}
for (const file in files) loaders[file.slice(2, -4)] = files[file]

applyBarStyle(rootTheme())
await openStorage()
const stack = await startPages({ entries: PAGES, loaders, onFailure: (reason, url) => console.warn(reason, url) })
createApp(App, { stack }).use(createPinia()).mount('#app')
