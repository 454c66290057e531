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
  const notes = join(folder, 'calls')
  const program = join(folder, 'program.cjs')
  writeFileSync(notes, '')
  writeFileSync(
    program,
    `require('node:fs').appendFileSync(${JSON.stringify(notes)}, JSON.stringify(process.argv.slice(2)) + '\\n')
process.stdout.write(${JSON.stringify(output)})
process.exitCode = ${code}`,
  )
  writeStartFile(join(folder, name), program)
  const before = process.env.PATH
  process.env.PATH = folder + delimiter + before
  return {
    calls: () =>
      readFileSync(notes, 'utf8')
        .split('\n')
        .slice(0, -1)
        .map((call) => JSON.parse(call)),
    remove() {
      process.env.PATH = before
      rmSync(folder, { recursive: true })
    },
  }
}
