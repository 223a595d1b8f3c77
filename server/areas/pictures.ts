import { Hono } from 'hono'
import { draw } from '../public/web/pictures/draw.js'
import pictures from '../public/web/pictures/pictures.json' with { type: 'json' }

const byKey = new Map(pictures.flatMap((group) => group.entries.map((entry) => [entry.key, entry])))

/** What each picture of the picture maker looks like before its user writes on it. */
export const picturesArea = () =>
  new Hono().get('/:file{.+\\.svg}', (c, next) => {
    const picture = byKey.get(c.req.param('file').replace(/\.svg$/, ''))
    return picture
      ? c.body(draw(picture), 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=86400' })
      : next()
  })
