import { spawn } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { openData } from './data.ts'

interface Diary {
  day: number
  filling: string
}

const WRITER = `
  import { openData } from ${JSON.stringify(new URL('data.ts', import.meta.url).href)}
  const diary = openData(process.env.FOLDER).file('diary', { day: 0, filling: 'x'.repeat(3e6) })
  for (;;) console.log(await diary.change((value) => ++value.day))
`

test('a server killed while it writes keeps every change it has answered', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'data-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))

  let answered = 0
  for (const wait of [2, 7]) {
    const writer = spawn(process.execPath, ['--import', 'tsx', '--input-type=module', '-e', WRITER], {
      env: { ...process.env, FOLDER: folder },
    })
    const ended = new Promise((done) => writer.once('close', done))
    const from = answered
    writer.stdout.on('data', (text) => {
      answered = Number(String(text).trim().split('\n').at(-1))
      if (answered > from + 2) setTimeout(() => writer.kill('SIGKILL'), wait)
    })
    await ended
    const { day, filling } = await openData(folder).file<Diary>('diary', { day: 0, filling: '' }).read()
    expect(day).toBeGreaterThanOrEqual(answered)
    expect(filling).toHaveLength(3e6)
  }
  expect(answered).toBeGreaterThan(5)
}, 30_000)

test('a change that fails changes nothing and holds up no other', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'data-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const numbers = openData(folder).file<number[]>('numbers', [])
  const failing = numbers.change((list) => {
    list.push(1)
    throw new Error('no')
  })
  const next = numbers.change((list) => list.push(2))
  await expect(failing).rejects.toThrow('no')
  await next
  expect(await numbers.read()).toEqual([2])
})
