import { mkdirSync, readdirSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { writeFileAtomically } from '../../base/atomic-file'
import { getUserDataFolder } from '../../base/folders'
import { scrub } from '../../base/scrub'

const MAX_DUMPS = 10

/** Saves Node.js' diagnostic report about an uncaught error. The report stays on this computer. */
export function saveCrashDump(error: unknown): void {
  try {
    // Skip the network section, for which Node.js slowly looks up host names. The types don't have this option.
    Object.assign(process.report, { excludeNetwork: true })
    const report = process.report.getReport(error instanceof Error ? error : undefined) as unknown as Report
    // Leave out environment variables, which may contain keys, and details that identify the computer.
    const { environmentVariables, header, ...rest } = report
    const { host, commandLine, cwd, ...system } = header
    const folder = join(getUserDataFolder(), 'crash-dumps')
    mkdirSync(folder, { recursive: true })
    const name = `${new Date().toISOString().replaceAll(':', '-')}.json`
    writeFileAtomically(join(folder, name), scrub(JSON.stringify({ header: system, ...rest }, null, 1)))
    for (const old of readdirSync(folder).sort().slice(0, -MAX_DUMPS)) rmSync(join(folder, old))
  } catch {
    // Ignored: the error itself has been logged.
  }
}

interface Report {
  header: Record<string, unknown>
  environmentVariables?: unknown
}
