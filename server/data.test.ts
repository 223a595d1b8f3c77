import { spawn } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout } from 'node:timers/promises'
import { expect, onTestFinished, test } from 'vitest'
import { openData } from './data.ts'

interface Diary {
  day: number
  filling: string
}

const FILLING = 3_000_000

const WRITER = `
  import { openData } from ${JSON.stringify(new URL('data.ts', import.meta.url).href)}
  const diary = openData(process.env.FOLDER).file('diary', { day: 0, filling: 'x'.repeat(${FILLING}) })
  for (;;) console.log(await diary.change((value) => ++value.day))
`

test('a server killed at any moment leaves whole files with every change it has answered', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'data-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const writer = spawn(process.execPath, ['--import', 'tsx', '--input-type=module', '-e', WRITER], {
    env: { ...process.env, FOLDER: folder },
  })
  const ended = new Promise((done) => writer.once('close', done))
  let answered = 0
  writer.stdout.on('data', (text) => {
    answered = Number(String(text).trim().split('\n').at(-1))
  })

  const stored = () => JSON.parse(readFileSync(join(folder, 'diary.json'), 'utf8')) as Diary
  while (answered < 40) {
    if (answered) expect(stored().filling).toHaveLength(FILLING)
    await setTimeout(1)
  }
  writer.kill('SIGKILL')
  await ended
  const { day } = await openData(folder).file<Diary>('diary', { day: 0, filling: '' }).read()
  expect(day).toBeGreaterThanOrEqual(answered)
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
