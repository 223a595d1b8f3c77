import { type DazivDatabase, dazivDatabase, type PluginResult } from '@/platform/database'
import { DB_NAME } from './config'

/** The data of an answer; a failure is thrown. */
export function dataOf<T>(result: PluginResult<T>): T {
  if (result.code !== 200) throw new Error(result.msg)
  return result.data
}

/** Keeps all that `work` writes through the plugin it is given, or, when it throws, nothing. */
export async function inTransaction<T>(work: (plugin: DazivDatabase) => Promise<T>): Promise<T> {
  const plugin = dataOf(await dazivDatabase.beginAsync({ databaseName: DB_NAME }))
  try {
    const answer = await work(plugin)
    dataOf(await plugin.commitAsync())
    return answer
  } catch (error) {
    await plugin.rollbackAsync()
    throw error
  }
}
