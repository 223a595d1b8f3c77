import { Hono } from 'hono'
import type { Addresses } from '../addresses.ts'
import { ok } from '../replies.ts'
import fonts from '../seeds/fonts.json' with { type: 'json' }

/** Free fonts for texts that the user puts on pictures and banners. */
export const fontsArea = (address: Addresses) =>
  new Hono().get('/list', (c) =>
    ok(
      c,
      fonts.map(({ name, path }) => ({ name, url: address(c, path) })),
    ),
  )
