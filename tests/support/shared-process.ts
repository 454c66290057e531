import { TestRunner, vi } from 'vitest'

/**
 * Runs test files one after the other in a single process: starting a process and loading all packages again takes
 * longer than most files run. Our own modules, mocks, stubs and the environment are still new for each file.
 */
export default class SharedProcessRunner extends TestRunner {
  private readonly environment = { ...process.env }

  constructor(config: ConstructorParameters<typeof TestRunner>[0]) {
    super(config)
    // Makes Vitest forget what the previous file has imported and mocked. Whether each file gets a process of its own
    // was decided earlier, by the project's setting.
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
