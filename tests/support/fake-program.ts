import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { delimiter, join } from 'node:path'
import { writeStartFile } from '../../demo/devices/start-file'

export interface FakeProgram {
  /** The arguments of each call so far. */
  calls(): string[][]
  remove(): void
}

/**
 * Creates a fake program, and adds it at the beginning of the PATH. The program records its arguments, and returns the
 * given output and exit code.
 */
export function createFakeProgram(name: string, { output = '', code = 0 } = {}): FakeProgram {
  const folder = mkdtempSync(join(tmpdir(), 'tessaly-stand-in-'))
  const callLog = join(folder, 'calls')
  const program = join(folder, 'program.cjs')
  writeFileSync(callLog, '')
  writeFileSync(
    program,
    `require('node:fs').appendFileSync(${JSON.stringify(callLog)}, JSON.stringify(process.argv.slice(2)) + '\\n')
process.stdout.write(${JSON.stringify(output)})
process.exitCode = ${code}`,
  )
  writeStartFile(join(folder, name), program)
  const previousPath = process.env.PATH
  process.env.PATH = folder + delimiter + previousPath
  return {
    calls: () =>
      readFileSync(callLog, 'utf8')
        .split('\n')
        .slice(0, -1)
        .map((call) => JSON.parse(call)),
    remove() {
      process.env.PATH = previousPath
      rmSync(folder, { recursive: true })
    },
  }
}
