import type { Context } from 'hono'

/** Makes full addresses of what this server serves itself: by the deployment's setting, else as the caller reached us. */
export type Addresses = (c: Context, path: string) => string

export const addresses =
  (base?: string): Addresses =>
  (c, path) =>
    (base || new URL(c.req.url).origin) + path
