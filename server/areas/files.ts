import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { createMiddleware } from 'hono/factory'
import type { Accounts } from '../accounts.ts'
import type { Addresses } from '../addresses.ts'
import { ok, refuse } from '../replies.ts'
import { members, text } from '../requests.ts'
import { signedIn } from '../signedIn.ts'
import { serveFolder } from '../staticFiles.ts'
import { SIZE_LIMITS, type Uploads } from '../uploads.ts'

export const ticketFor = (address: string, { id, token }: { id: string; token: string }) => ({
  upload_url: address,
  token,
  key: id,
  record_id: id,
})

export const fileTickets = (accounts: Accounts, uploads: Uploads, address: Addresses) =>
  new Hono().post('/getToken', signedIn(accounts), async (c) => {
    const { file_type, size, is_temp } = await members(c)
    if (Number(size) > SIZE_LIMITS.file) return refuse(c, 403, '文件不能超过20MB')
    const ticket = await uploads.issue(c.var.user.id, 'file', text(file_type).toLowerCase(), Number(is_temp) === 1)
    return ok(c, ticketFor(address(c, `/files/${ticket.id}`), ticket))
  })

/** The store behind the tickets. Its callers read the HTTP status, so here a refusal is none of the 200s. */
export const fileStore = (uploads: Uploads, address: Addresses) => {
  const limited = createMiddleware(async (c, next) => {
    const ticket = await uploads.open(c.req.param('id') ?? '')
    if (!ticket) return c.json({ code: 1, msg: '上传凭证无效或已过期' }, 403)
    const tooLarge = () => c.json({ code: 1, msg: '文件过大' }, 413)
    return bodyLimit({ maxSize: SIZE_LIMITS[ticket.purpose], onError: tooLarge })(c, next)
  })

  return new Hono()
    .post('/:id', limited, async (c) => {
      const form = await c.req.parseBody()
      if (!(form.file instanceof File)) return c.json({ code: 1, msg: '没有收到文件' }, 400)
      const content = new Uint8Array(await form.file.arrayBuffer())
      const stored = await uploads.store(c.req.param('id'), text(form.token), content)
      if (!stored) return c.json({ code: 1, msg: '上传凭证无效或文件类型不符' }, 403)
      return c.json({ code: 0, url: address(c, `/files/${stored.name}`) })
    })
    .get('/*', serveFolder(uploads.folder, '/files'))
    .onError((error, c) => {
      console.error(c.req.path, error)
      return c.json({ code: 1, msg: '文件保存失败' }, 500)
    })
}
