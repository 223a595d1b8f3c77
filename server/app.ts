import { Hono } from 'hono'

/** The maker's API; `data` is the folder that keeps its records. */
export function createApi(_data: string) {
  const app = new Hono()
  app.notFound((context) => context.json({ code: 404, msg: '接口不存在', data: null }))
  return app
}
