/*
 * Splits the tests into two projects that share the Vite config's plugins and alias. Lower group
 * orders run first, so the quick unit tests finish before the browser tests, which get longer
 * timeouts and fewer workers, begin.
 */
import { defineConfig } from 'vitest/config'

export default defineConfig({
  test: {
    projects: [
      {
        extends: './vite.config.ts',
        test: {
          name: 'unit',
          include: ['{src,server,scripts}/**/*.test.ts'],
          testTimeout: 20_000,
          sequence: { groupOrder: 1 },
        },
      },
      {
        extends: './vite.config.ts',
        test: {
          name: 'browser',
          include: ['tests/**/*.test.ts'],
          globalSetup: 'tests/setup.ts',
          testTimeout: 60_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 20_000 } },
          sequence: { groupOrder: 2 },
          // Each file drives a browser, which keeps more than one processor busy.
          maxWorkers: '50%',
        },
      },
    ],
  },
})
