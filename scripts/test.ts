/** Runs every check side by side: lint and format, types, and the tests of all projects. */
import { spawn } from 'node:child_process'
import { startVitest } from 'vitest/node'

/** Its output waits until the tests have had their say. */
function check(name: string, ...command: string[]) {
  const child = spawn('npx', command, { shell: process.platform === 'win32' })
  let output = ''
  for (const stream of [child.stdout, child.stderr]) stream.setEncoding('utf8').on('data', (text) => (output += text))
  return new Promise<{ name: string; passed: boolean; output: string }>((done) => {
    child.on('error', (error) => done({ name, passed: false, output: String(error) }))
    child.on('close', (code) => done({ name, passed: code === 0, output }))
  })
}

const checks = [
  check('Lint and format', 'biome', 'check', '--error-on-warnings'),
  check('Types', 'vue-tsc', '--noEmit'),
]

const vitest = await startVitest('test', [], { watch: false })
const modules = vitest.state.getTestModules()
const results = modules.flatMap((module) => {
  const tests = [...module.children.allTests()].map((test) => test.result().state)
  // A file that could not run, or whose clean-up failed, has no failed test that tells of it.
  return module.ok() || tests.includes('failed') ? tests : [...tests, 'failed']
})
const strayErrors = vitest.state.getUnhandledErrors().map(() => 'failed')
await vitest.close()

const finished = await Promise.all(checks)
for (const { name, passed, output } of finished) console.log(passed ? `${name}: passed` : `${output}\n${name}: failed`)

const all = [...results, ...strayErrors, ...finished.map(({ passed }) => (passed ? 'passed' : 'failed'))]
const count = (state: string) => all.filter((one) => one === state).length
if (!modules.length) console.log('No tests were found.')
console.log(`${count('passed')} passed, ${count('failed')} failed`)
process.exit(modules.length && !count('failed') ? 0 : 1)
