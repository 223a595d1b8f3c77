/*
 * Keeps the chosen order in storage under one key; a stored value that is not among the offered
 * orders reads as 'latest'.
 */
import type { StoreOrder } from '@/common/homeLists'
import { storage } from '@/platform/storage'

const KEY = 'cached_bookmark_store_sort'

export const ORDERS: { label: string; value: StoreOrder }[] = [
  { label: '最热', value: 'popular' },
  { label: '最新', value: 'latest' },
  { label: '最多使用', value: 'mostUsed' },
]

/** The order chosen last. */
export const readStoreOrder = () => ORDERS.find(({ value }) => value === storage.get(KEY))?.value ?? 'latest'

export const keepStoreOrder = (order: StoreOrder) => void storage.set(KEY, order)
