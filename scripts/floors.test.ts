/*
 * Tests the linter's own rule about which folder may import from which. It writes a small project
 * into a temporary folder, one file with one import for each case in the table, runs the real
 * linter over it once and compares the complaints file by file.
 */
import { spawnSync } from 'node:child_process'
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'

const UP = /point down/
const INTO_A_TOOL = /its services/
const OUT_OF_THE_ROOM = /stay in their room/

/**
 * null stands for an import that is allowed. The files are told apart by path alone, so each case
 * needs a file of its own.
 */
const IMPORTS: [file: string, path: string, complaint: RegExp | null][] = [
  ['src/platform/files.ts', '@/common/request', UP],
  ['src/common/utils/list.ts', '@/stores/user', UP],
  ['src/pages/my/my.vue', '@/tools/Books/services/books', UP],
  ['src/tools/Books/Table.vue', '@/pages', UP],
  ['src/tools/Books/Books.vue', '@/tools/Notes/Notes.vue', INTO_A_TOOL],
  ['src/tools/Books/Other.vue', '../Notes/services/notes', OUT_OF_THE_ROOM],
  ['src/platform/pages/stack.ts', '../../common/request', OUT_OF_THE_ROOM],
  ['src/tools/Books/components/notes.vue', '@/tools/Notes/services/notes', null],
  ['src/tools/Books/components/card.vue', '../services/books', null],
  ['src/platform/pages/hooks.ts', '../visibility', null],
]

test('the linter keeps imports on their floor', () => {
  const project = mkdtempSync(join(tmpdir(), 'floors-'))
  onTestFinished(() => rmSync(project, { recursive: true }))
  const write = (file: string, text: string) => {
    mkdirSync(dirname(join(project, file)), { recursive: true })
    writeFileSync(join(project, file), text)
  }
  // An absolute path, since the project lies outside this repository.
  const plugins = [join(import.meta.dirname, 'floors.grit')]
  // Without the HTML support the linter would not read the scripts inside the .vue files.
  write('biome.json', JSON.stringify({ html: { experimentalFullSupportEnabled: true }, plugins }))
  for (const [file, path] of IMPORTS) {
    // The imported files need not exist, as the linter only reads the path.
    const load = `export const load = () => import('${path}')\n`
    write(file, file.endsWith('.vue') ? `<script lang="ts">\n${load}</script>\n` : load)
  }

  const biome = join(import.meta.dirname, '../node_modules/.bin/biome')
  // spawnSync does not throw on a failing exit code, which a linter with complaints may return.
  const { stdout } = spawnSync(biome, ['lint', '--reporter=json'], { cwd: project, encoding: 'utf8' })
  const { diagnostics }: { diagnostics: { message: string; location: { path: string } }[] } = JSON.parse(stdout)

  for (const [file, , complaint] of IMPORTS) {
    const found = diagnostics.filter(({ location }) => location.path === file).map(({ message }) => message)
    // Exactly one complaint of the right kind, or none at all: Books.vue importing Notes.vue must
    // be told about services and nothing else.
    expect(found, file).toEqual(complaint ? [expect.stringMatching(complaint)] : [])
  }
})
