import * as files from '@/platform/files'
import * as http from '@/platform/http'
import { secureStore } from '@/platform/secureStore'
import { openStorage, storage } from '@/platform/storage'

const stores = { storage, secureStore, ...files, ...http }

export type Stores = typeof stores

/** At hand for the tests once everything kept is there. */
Object.assign(globalThis, { stores: openStorage().then(() => stores) })
