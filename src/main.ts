import '@/platform/theme/tokens.css'
import '@/platform/theme/base.css'
import '@/platform/theme/button.css'
import '@/platform/theme/field.css'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { AppApi } from '@/common/appApi'
import { toast } from '@/platform/dialogs'
import { keepOffline } from '@/platform/offline'
import { type OpenFailure, startPages } from '@/platform/pages'
import type { PageLoader } from '@/platform/pages/stack'
import { openStorage } from '@/platform/storage'
import { applyBarStyle, rootTheme } from '@/platform/theme'
import App from './App.vue'
import { launch } from './launch'
import { PAGES } from './pages'
import HomePage from './pages/index/index.vue'

const files = import.meta.glob<{ default: import('vue').Component }>([
  './pages/*/*.vue',
  './tools/*/*.vue',
  '!./pages/index/index.vue',
])
// Nearly every start shows the home page, so it comes with the app; the others load when they are first opened.
const loaders: Record<string, PageLoader> = { 'pages/index/index': async () => ({ default: HomePage }) }
for (const file in files) loaders[file.slice(2, -4)] = files[file]

/** An unknown address says nothing here: whoever opens one knows better what to tell. */
function tellFailure(reason: OpenFailure) {
  if (reason === 'unbuilt') void toast('该页面正在建设中，敬请期待')
  if (reason === 'failed') void toast('页面加载失败，请检查网络')
}

applyBarStyle(rootTheme())
await openStorage()
const stack = await startPages({ entries: PAGES, loaders, onFailure: tellFailure })
globalThis.$api = AppApi
const app = createApp(App, { stack }).use(createPinia())
await launch(() => app.mount('#app'))
void keepOffline()
