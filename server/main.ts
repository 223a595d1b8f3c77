import { readFileSync } from 'node:fs'
import { parseArgs } from 'node:util'
import { listen } from './listen.ts'
import { settingsFrom } from './settings.ts'

const { values } = parseArgs({
  options: {
    dev: { type: 'boolean' },
    host: { type: 'string', default: 'localhost' },
    port: { type: 'string', default: process.env.PORT ?? '8080' },
    key: { type: 'string' },
    cert: { type: 'string' },
  },
})

const { url } = await listen({
  dataDir: process.env.DATA_DIR ?? 'data',
  settings: settingsFrom(process.env),
  built: values.dev ? undefined : 'dist',
  host: values.host,
  port: Number(values.port),
  tls:
    values.key && values.cert
      ? { key: readFileSync(values.key, 'utf8'), cert: readFileSync(values.cert, 'utf8') }
      : undefined,
})
console.log(url)
