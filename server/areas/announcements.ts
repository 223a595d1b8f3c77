/*
 * Serves the newest announcement's id and the paged list from seeds bundled with the server.
 */
import { Hono } from 'hono'
import { ok } from '../replies.ts'
import { pageOf } from '../requests.ts'
import seeds from '../seeds/announcements.json' with { type: 'json' }

/**
 * Times are compared as text, so `publish_time` needs one sortable format throughout.
 */
const newestFirst = [...seeds].sort((a, b) => b.publish_time.localeCompare(a.publish_time))

export const announcementsArea = () =>
  new Hono()
    .get('/latest', (c) =>
      ok(c, { has_announcement: newestFirst.length > 0, announcement_id: newestFirst.at(0)?.id ?? null }),
    )
    .get('/list', (c) => ok(c, pageOf(c, newestFirst, 'limit')))
