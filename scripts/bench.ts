/** Measures the built app against our targets: every bench-….ts beside this file in turn. */
import { readdirSync } from 'node:fs'
import { join } from 'node:path'

const folder = import.meta.dirname
for (const name of readdirSync(folder).filter((name) => name.startsWith('bench-'))) await import(join(folder, name))
