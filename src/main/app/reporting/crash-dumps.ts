import { mkdirSync, readdirSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { writeFileAtomically } from '../../base/atomic-file'
import { userDataFolder } from '../../base/folders'
import { scrub } from '../../base/scrub'

const MAX_DUMPS = 10

/** Saves Node.js's diagnostic report of an uncaught error, on this computer only. */
export function saveCrashDump(error: unknown): void {
  try {
    // Otherwise the report looks up the host names of all connections, which takes long. The types lack this option.
    Object.assign(process.report, { excludeNetwork: true })
    const report = process.report.getReport(error instanceof Error ? error : undefined) as unknown as Report
    // The environment may hold keys, and the header names the computer.
    const { environmentVariables, header, ...rest } = report
    const { host, commandLine, cwd, ...system } = header
    const folder = join(userDataFolder(), 'crash-dumps')
    mkdirSync(folder, { recursive: true })
    const name = `${new Date().toISOString().replaceAll(':', '-')}.json`
    writeFileAtomically(join(folder, name), scrub(JSON.stringify({ header: system, ...rest }, null, 1)))
    for (const old of readdirSync(folder).sort().slice(0, -MAX_DUMPS)) rmSync(join(folder, old))
  } catch {
    // The error itself is in the log.
  }
}

interface Report {
  header: Record<string, unknown>
  environmentVariables?: unknown
}
