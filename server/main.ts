/*
 * Starts the server from the command line, taking port, data folder and mode from flags and the
 * environment, and prints the addresses to open. Without `--dev` it calls `buildIfChanged` first,
 * since `listen` then serves `dist`. With `--lan` it listens on all IPv4 interfaces over https,
 * otherwise on the default host of `listen` over http.
 */
import { networkInterfaces } from 'node:os'
import { parseArgs } from 'node:util'
import { buildIfChanged } from '../scripts/build.ts'
import { certificateFor } from './certificate.ts'
import { listen } from './listen.ts'
import { settingsFrom } from './settings.ts'

const { dev, lan, ...values } = parseArgs({
  options: { dev: { type: 'boolean' }, lan: { type: 'boolean' }, port: { type: 'string' } },
}).values
// Two addresses, as the built app keeps itself in the browser and would answer in place of the sources.
const port = Number(values.port ?? process.env.PORT ?? (dev ? 8391 : 8390))
const dataDir = process.env.DATA_DIR ?? 'data'

const ownAddresses = Object.values(networkInterfaces()).flatMap((network = []) =>
  network.filter(({ family, internal }) => family === 'IPv4' && !internal).map(({ address }) => address),
)

async function forTheNetwork() {
  // The same PEM text is passed as key and as certificate, so the file has to hold both.
  const pem = await certificateFor(ownAddresses, `${dataDir}/certificate.pem`)
  return { host: '0.0.0.0', tls: { key: pem, cert: pem } }
}

if (!dev) buildIfChanged('dist')
const { url } = await listen({
  dataDir,
  settings: settingsFrom(process.env),
  built: dev ? undefined : 'dist',
  port,
  ...(lan && (await forTheNetwork())),
}).catch((error) => {
  // Only a taken port gets a hint, such as 8400 when 8390 is in use; other errors are thrown on.
  if (error.code !== 'EADDRINUSE') throw error
  console.error(`Port ${port} is taken; choose another: npm start -- --port ${port + 10}`)
  process.exit(1)
})
const addresses = lan ? ownAddresses.map((address) => `https://${address}:${port}`) : [url]
console.log(`Open ${addresses.join(' or ')}`)
