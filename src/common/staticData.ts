import { send } from '@/platform/http'
import { CONFIG } from './config'

/** A file below "/app_data/" of the static data address, null when it is missing; rejects when no answer comes. */
export async function getOssJson<T = unknown>(path: string): Promise<T | null> {
  const url = `${CONFIG.OSS_BASE_URL}/app_data/${path.replace(/^\//, '')}`
  const { status, body } = await send({ url, timeout: CONFIG.TIMEOUT })
  return status === 200 ? (body as T) : null
}
