import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { offline } from './scripts/offline.ts'
import { rpxStyles, rpxTemplates } from './scripts/rpx.ts'

export default defineConfig({
  plugins: [rpxTemplates, vue(), offline],
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  css: { postcss: { plugins: [rpxStyles] } },
  optimizeDeps: { exclude: ['@sqlite.org/sqlite-wasm'] },
  worker: { format: 'es' },
  build: {
    target: 'es2022',
    rolldownOptions: {
      checks: { bundlerTimings: false },
      output: {
        codeSplitting: {
          // One file for all that every start needs, but the main script: other pages load this file too, and the main
          // script waits for the page that it starts on.
          groups: [{ name: 'start', tags: ['$initial'], test: /^(?!.*(index\.html|main\.ts|offlineWorker\.ts)$)/ }],
        },
      },
    },
  },
})
