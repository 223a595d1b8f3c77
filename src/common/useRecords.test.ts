/*
 * Keeps the resolver of each reading, so that the answers can arrive in an order the test picks.
 */
import { expect, test } from 'vitest'
import type { DbResult } from '@/database'
import { useRecords } from './useRecords'

test('the newest reading wins, and a failed one leaves what is shown', async () => {
  const answers: ((found: DbResult<string>) => void)[] = []
  const { data, status, reload } = useRecords(() => new Promise<DbResult<string>>((done) => answers.push(done)), '')
  const readings = [reload(), reload()]
  answers[1]({ ok: true, msg: '', data: 'new' })
  answers[0]({ ok: true, msg: '', data: 'old' })
  await Promise.all(readings)
  expect([data.value, status.value]).toEqual(['new', 'ready'])

  // A reload returns to "loading" only from "error", so after a success the status stays "ready"
  // while the next reading runs.
  const last = reload()
  expect(status.value).toBe('ready')
  answers[2]({ ok: false, msg: 'locked', data: null })
  await last
  expect([data.value, status.value]).toEqual(['new', 'error'])
})
