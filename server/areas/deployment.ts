import { Hono } from 'hono'
import type { DataFolder } from '../data.ts'
import { ok } from '../replies.ts'
import { members, text } from '../requests.ts'

interface Release {
  version_code: number
  version_name: string
  update_content: string
  download_url: string
  is_force_update: 0 | 1
}

/** What whoever runs the server writes into the data folder: texts by key, and the newest package for each platform. */
export function deploymentArea(data: DataFolder) {
  const config = data.file<Record<string, string>>('config', {})
  const releases = data.file<Record<string, Release>>('releases', {})

  return new Hono()
    .get('/config/keys', async (c) => {
      const values = await config.read()
      const keys = (c.req.query('keys') ?? '').split(',').filter((key) => Object.hasOwn(values, key))
      return ok(c, Object.fromEntries(keys.map((key) => [key, values[key]])))
    })
    .post('/update/checkUpdate', async (c) => {
      const { platform, version_code } = await members(c)
      const all = await releases.read()
      const release = Object.hasOwn(all, text(platform)) ? all[text(platform)] : null
      const newer = release && release.version_code > Number(version_code)
      return ok(c, { need_update: Boolean(newer), version_info: newer ? release : null })
    })
}
