import { mkdirSync, writeFileSync } from 'node:fs'
import { dirname, isAbsolute, relative } from 'node:path'

/**
 * Writes a script that runs Node.js with these arguments, followed by the script's own. Windows can start only the
 * batch files among them: in tests, `tests/support/start-files.mjs` interprets the others.
 */
export function writeStartFile(path: string, ...words: string[]): void {
  const folder = dirname(path)
  const command = [process.execPath, ...words]
  mkdirSync(folder, { recursive: true })
  // `NODE_OPTIONS` of the calling process must not apply to this one.
  const script = path.endsWith('.bat')
    ? `@${command.map((word) => inBatchFile(word, folder)).join(' ')} %*\r\n`
    : `#!/bin/sh\nNODE_OPTIONS= exec ${command.map(inQuotes).join(' ')} "$@"\n`
  writeFileSync(path, script, { mode: 0o755 })
}

const inQuotes = (word: string) => `'${word.replaceAll("'", "'\\''")}'`

/**
 * Uses paths relative to the batch file: Windows would misread special characters in the user name, which most absolute
 * paths contain.
 */
function inBatchFile(word: string, folder: string): string {
  const path = isAbsolute(word) ? relative(folder, word) : word
  // There is no relative path to another drive.
  return isAbsolute(word) && !isAbsolute(path) ? `"%~dp0${path}"` : `"${path}"`
}
