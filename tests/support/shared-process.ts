import { TestRunner, vi } from 'vitest'

/**
 * For files of tests that take turns in one process: to start one and to read all packages anew takes longer than most of
 * them run. Our own modules, mocks, stubs and the environment are still new for each file.
 */
export default class SharedProcessRunner extends TestRunner {
  private readonly environment = { ...process.env }

  constructor(config: ConstructorParameters<typeof TestRunner>[0]) {
    super(config)
    // Vitest then forgets what the file before has imported and mocked. Whether there is another process for each file
    // is decided before, by the project's own setting.
    Object.assign(config, { isolate: true })
  }

  override onAfterRunFiles(): void {
    super.onAfterRunFiles()
    vi.useRealTimers()
    vi.unstubAllGlobals()
    for (const name of Object.keys(process.env)) if (!(name in this.environment)) delete process.env[name]
    Object.assign(process.env, this.environment)
  }
}
