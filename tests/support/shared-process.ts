import { TestRunner, vi } from 'vitest'

/**
 * Runs several test files in a single process, because starting a process and loading all packages takes longer than
 * most files run. Each file still gets new instances of our modules, and its own mocks, stubs and environment.
 */
export default class SharedProcessRunner extends TestRunner {
  private readonly environment = { ...process.env }

  constructor(config: ConstructorParameters<typeof TestRunner>[0]) {
    super(config)
    // Makes Vitest reset imports and mocks between files. This doesn't start a new process for each file, because that
    // was already decided by the project's settings.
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
