/*
 * Gives a test an app of its own over a temporary data folder, with helpers that go through
 * `app.request`, so no port is opened. `signUp` brings the tokens that `call` sends as bearer, and
 * `upload` posts a file with a ticket got through `call`. The cleanup is registered with the
 * running test, so `startApp` has to be called inside one.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { onTestFinished } from 'vitest'
import type { Tokens } from './accounts.ts'
import { createApp } from './app.ts'

interface Reply<T> {
  code: number
  msg: string
  data: T
}

export interface Ticket {
  upload_url: string
  token: string
  key: string
  record_id: string
}

/** A server with an empty data folder of its own, gone after the test. */
export function startApp() {
  const dataDir = mkdtempSync(join(tmpdir(), 'server-'))
  onTestFinished(() => rmSync(dataDir, { recursive: true }))
  const app = createApp({ dataDir })

  async function call<T = null>(path: string, { token, body }: { token?: string; body?: object } = {}) {
    // The body decides the method: with one it is a POST, without one a GET.
    const response = await app.request(path, {
      method: body ? 'POST' : 'GET',
      headers: { 'Content-Type': 'application/json', ...(token ? { Authorization: `Bearer ${token}` } : {}) },
      body: body && JSON.stringify(body),
    })
    return (await response.json()) as Reply<T>
  }

  return {
    dataDir,
    app,
    call,

    async signUp(account: string) {
      const body = { account, password: 'secret-1' }
      // The reply is not looked at, so calling `signUp` again for a known account still goes on to
      // the login.
      await call('/api/v1/user/register', { body })
      return (await call<Tokens>('/api/v1/user/login', { body })).data
    },

    upload({ upload_url, token, key, record_id }: Ticket, content: BlobPart, name = 'file.png') {
      const form = new FormData()
      form.set('token', token)
      form.set('key', key)
      form.set('x:id', record_id)
      form.set('file', new File([content], name))
      return app.request(upload_url, { method: 'POST', body: form })
    },
  }
}
