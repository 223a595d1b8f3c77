import { type Context, Hono } from 'hono'
import type { Accounts, User } from '../accounts.ts'
import type { Addresses } from '../addresses.ts'
import { ok, refuse } from '../replies.ts'
import { pageOf } from '../requests.ts'
import { type SignedIn, signedIn } from '../signedIn.ts'
import type { StoredFile, Uploads } from '../uploads.ts'
import { ticketFor } from './files.ts'

const isToday = ({ at }: StoredFile) => new Date(at).toDateString() === new Date().toDateString()

/** A user's cloud backups, one a day. */
export function backupArea(accounts: Accounts, uploads: Uploads, address: Addresses) {
  const backupsOf = (user: User) => uploads.storedBy(user.id, 'backup')

  const record = (c: Context, backup?: StoredFile) =>
    backup
      ? {
          create_time: Math.floor(backup.at / 1000),
          file_size: backup.size,
          backup_url: address(c, `/files/${backup.name}`),
        }
      : null

  return new Hono<SignedIn>()
    .use(signedIn(accounts))
    .get('/check-today', async (c) => {
      const today = (await backupsOf(c.var.user)).find(isToday)
      return ok(c, { has_today_backup: Boolean(today), backup: record(c, today) })
    })
    .get('/list', async (c) => {
      const { list, total } = pageOf(c, await backupsOf(c.var.user), 'page_size')
      return ok(c, { list: list.map((backup) => record(c, backup)), total })
    })
    .get('/last', async (c) => {
      const [last] = await backupsOf(c.var.user)
      return ok(c, { has_backup: Boolean(last), backup: record(c, last) })
    })
    .post('/token', async (c) => {
      if ((await backupsOf(c.var.user)).some(isToday)) return refuse(c, 400, '今天已经备份过了，明天再来吧')
      const ticket = await uploads.issue(c.var.user.id, 'backup', 'json')
      return ok(c, ticketFor(address(c, `/files/${ticket.id}`), ticket))
    })
}
