import react from '@vitejs/plugin-react'
import { defineConfig } from 'vitest/config'

/** Ends only what hangs: a computer that does much besides takes ten times as long for everything. */
const PATIENCE_MS = 120_000

/** What stands in for other programs is started there too. */
const READING_START_FILES =
  process.platform === 'win32' ? [`--import=${new URL('tests/support/start-files.mjs', import.meta.url)}`] : []

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          name: 'rules',
          environment: 'node',
          // The runner gives each file modules of its own, without a process for each.
          isolate: false,
          runner: 'tests/support/shared-process.ts',
          globalSetup: 'tests/support/temporary.ts',
          execArgv: READING_START_FILES,
          include: ['src/{main,shared,theme,preload}/**/*.test.ts', 'demo/**/*.test.ts', 'scripts/**/*.test.ts'],
          testTimeout: PATIENCE_MS,
          hookTimeout: PATIENCE_MS,
        },
      },
      {
        plugins: [react()],
        test: {
          name: 'window',
          environment: 'happy-dom',
          // A document of its own for each file, but not a process: that would read the whole browser stand-in anew.
          pool: 'vmThreads',
          include: ['src/renderer/**/*.test.{ts,tsx}'],
          setupFiles: 'src/renderer/src/fake-core/patient-merchant.ts',
          testTimeout: PATIENCE_MS,
          hookTimeout: PATIENCE_MS,
        },
      },
      {
        // These start the real browser and the real application.
        test: {
          name: 'desktop',
          environment: 'node',
          execArgv: READING_START_FILES,
          include: ['src/shell/**/*.test.ts', 'tests/**/*.test.ts'],
          globalSetup: ['tests/support/temporary.ts', 'tests/support/browser.ts'],
          setupFiles: ['tests/support/screen.ts'],
          // Each waits for what it looks for, and a busy computer only makes the whole take longer.
          testTimeout: 300_000,
          hookTimeout: 300_000,
          // Only Linux can give each file a screen of its own.
          fileParallelism: process.platform === 'linux',
          // After all others unless `npm test` runs them beside each other, and no more at a time than leave each browser
          // a core or two.
          maxWorkers: 5,
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
})
