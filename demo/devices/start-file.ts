import { mkdirSync, writeFileSync } from 'node:fs'
import { dirname, isAbsolute, relative } from 'node:path'

/**
 * Writes a script that runs Node.js with these arguments, followed by the script's own. On Windows, only batch files
 * can be started: in tests, `tests/support/start-files.mjs` interprets the other scripts.
 */
export function writeStartFile(path: string, ...words: string[]): void {
  const folder = dirname(path)
  const command = [process.execPath, ...words]
  mkdirSync(folder, { recursive: true })
  // The shell script clears `NODE_OPTIONS`, which are only meant for the calling process.
  const script = path.endsWith('.bat')
    ? `@${command.map((word) => quoteForBatchFile(word, folder)).join(' ')} %*\r\n`
    : `#!/bin/sh\nNODE_OPTIONS= exec ${command.map(quoteForShell).join(' ')} "$@"\n`
  writeFileSync(path, script, { mode: 0o755 })
}

const quoteForShell = (word: string) => `'${word.replaceAll("'", "'\\''")}'`

/**
 * Quotes an argument for a batch file. Paths become relative to that file, because Windows would misread special
 * characters in the user name, which most absolute paths contain.
 */
function quoteForBatchFile(word: string, folder: string): string {
  const path = isAbsolute(word) ? relative(folder, word) : word
  // A path on another drive can't be relative, so it stays absolute.
  return isAbsolute(word) && !isAbsolute(path) ? `"%~dp0${path}"` : `"${path}"`
}
