import { chmodSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { delimiter, join } from 'node:path'

export interface StandIn {
  /** The arguments of each start so far. */
  calls(): string[][]
  remove(): void
}

/** Marks that no argument holds. */
const [END, END_OF_CALL] = ['\x1f', '\x1e']
const inQuotes = (text: string) => `'${text.replaceAll("'", `'\\''`)}'`

/** Puts a program of the given name before the system's own. It notes its arguments and answers as told. */
export function standIn(name: string, { output = '', code = 0 } = {}): StandIn {
  const folder = mkdtempSync(join(tmpdir(), 'tessaly-stand-in-'))
  const notes = join(folder, 'calls')
  // A shell starts at once on a busy computer too, and in one piece no two notes get mixed.
  const script = `#!/bin/sh
printf '%s${END}' "$@" '${END_OF_CALL}' >> ${inQuotes(notes)}
printf %s ${inQuotes(output)}
exit ${code}`
  writeFileSync(notes, '')
  writeFileSync(join(folder, name), script)
  chmodSync(join(folder, name), 0o755)
  const before = process.env.PATH
  process.env.PATH = folder + delimiter + before
  return {
    calls: () =>
      readFileSync(notes, 'utf8')
        .split(END_OF_CALL + END)
        .slice(0, -1)
        .map((call) => call.split(END).slice(0, -1)),
    remove() {
      process.env.PATH = before
      rmSync(folder, { recursive: true })
    },
  }
}
