import { createApp, h } from 'vue'
import '@/platform/theme/tokens.css'
import '@/platform/theme/base.css'
import * as pages from '@/platform/pages'
import PageHost from '@/platform/pages/PageHost.vue'
import TestPage from './TestPage.vue'

/** A small app of its own that shows what the page stack does; its functions stand on the global object. */
const log: string[] = []
Object.assign(globalThis, { pages, log })

const load = async () => ({ default: TestPage })
const stack = await pages.startPages({
  entries: [
    { path: 'home', title: '首页', tab: 0 },
    { path: 'mine', title: '我的', tab: 1 },
    { path: 'note', title: '笔记' },
    { path: 'film', title: '', orientation: 'landscape' },
    { path: 'later', title: '' },
    { path: 'broken', title: '' },
  ],
  loaders: { home: load, mine: load, note: load, film: load, broken: () => Promise.reject(new Error('no network')) },
  onFailure: (reason, url) => log.push(`${reason} ${url}`),
})
createApp({ render: () => stack.alive.value.map((page) => h(PageHost, { key: page.id, page, stack })) }).mount('#app')
