import { availableParallelism } from 'node:os'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vitest/config'
import { BaseSequencer, type TestSpecification } from 'vitest/node'

/** Stories mostly wait for the browser, all other tests reckon. Spread among those, they leave no core idle. */
class StoriesAmongOthers extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const sorted = await super.sort(files)
    const stories = sorted.filter(({ project }) => project.name === 'desktop')
    const others = sorted.filter(({ project }) => project.name !== 'desktop')
    const between = Math.ceil(others.length / Math.max(1, stories.length))
    const mixed = stories.flatMap((story, at) => [story, ...others.slice(at * between, (at + 1) * between)])
    return stories.length > 0 ? mixed : others
  }
}

export default defineConfig({
  test: {
    // Some always wait.
    maxWorkers: availableParallelism() + 2,
    sequence: { sequencer: StoriesAmongOthers },
    projects: [
      {
        test: {
          name: 'rules',
          environment: 'node',
          globalSetup: 'tests/support/temporary.ts',
          include: ['src/{main,shared,preload}/**/*.test.ts', 'demo/**/*.test.ts', 'scripts/**/*.test.ts'],
          // Some start the scripted agent several times, and a busy computer takes its time.
          testTimeout: 30_000,
        },
      },
      {
        plugins: [react()],
        test: {
          name: 'window',
          environment: 'happy-dom',
          include: ['src/renderer/**/*.test.{ts,tsx}'],
          setupFiles: 'src/renderer/src/fake-core/patient-merchant.ts',
        },
      },
      {
        // These start the real browser and the real application.
        test: {
          name: 'desktop',
          environment: 'node',
          include: ['src/shell/**/*.test.ts', 'tests/**/*.test.ts'],
          globalSetup: ['tests/support/temporary.ts', 'tests/support/browser.ts'],
          setupFiles: ['tests/support/screen.ts'],
          // Each waits for what it looks for, and a busy computer only makes the whole take longer.
          testTimeout: 600_000,
          hookTimeout: 600_000,
          // Only Linux can give each file a screen of its own.
          fileParallelism: process.platform === 'linux',
        },
      },
    ],
  },
})
