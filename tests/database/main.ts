import { dazivDatabase } from '@/platform/database'

declare global {
  var database: typeof dazivDatabase
}

/** At hand for the tests. */
globalThis.database = dazivDatabase
