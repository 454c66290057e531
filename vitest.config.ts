import react from '@vitejs/plugin-react'
import { defineConfig } from 'vitest/config'

/** So long that only a test that hangs times out: on a busy computer everything takes ten times as long. */
const PATIENCE_MS = 120_000

/** Lets tests start fake programs on Windows too. */
const READING_START_FILES =
  process.platform === 'win32' ? [`--import=${new URL('tests/support/start-files.mjs', import.meta.url)}`] : []

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          name: 'rules',
          environment: 'node',
          // The runner resets the modules for each file, without a process for each.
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
          // Each file gets its own document but not its own process, which would have to load happy-dom again.
          pool: 'vmThreads',
          include: ['src/renderer/**/*.test.{ts,tsx}'],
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
          // These tests wait for what they expect, so on a busy computer they only take longer.
          testTimeout: 300_000,
          hookTimeout: 300_000,
          // Only Linux can give each file a screen of its own.
          fileParallelism: process.platform === 'linux',
          // Run after all other tests, unless `npm test` runs both at the same time. Few enough at once that each
          // browser has a core or two.
          maxWorkers: 5,
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
})
