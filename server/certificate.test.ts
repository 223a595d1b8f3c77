import { X509Certificate } from 'node:crypto'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test, vi } from 'vitest'
import { certificateFor } from './certificate.ts'

test('a certificate lasts until the address changes or it expires', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'certificate-'))
  onTestFinished(() => {
    vi.useRealTimers()
    rmSync(folder, { recursive: true })
  })
  const file = join(folder, 'data', 'certificate.pem')
  const first = await certificateFor(['192.168.1.5'], file)
  expect(await certificateFor(['192.168.1.5'], file)).toBe(first)

  const moved = await certificateFor(['192.168.1.6'], file)
  expect(new X509Certificate(moved).checkIP('192.168.1.6')).toBe('192.168.1.6')

  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 400 * 86_400_000 })
  expect(await certificateFor(['192.168.1.6'], file)).not.toBe(moved)
})
