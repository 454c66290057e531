import { mkdirSync, writeFileSync } from 'node:fs'
import { dirname, isAbsolute, relative } from 'node:path'

/**
 * Makes a program that starts Node.js with these words, and then its own. Of these, Windows starts only batch files: in
 * tests `tests/support/start-files.mjs` reads the others.
 */
export function writeStartFile(path: string, ...words: string[]): void {
  const folder = dirname(path)
  const command = [process.execPath, ...words]
  mkdirSync(folder, { recursive: true })
  // Options for the Node.js of whoever starts it are not meant for this one.
  const script = path.endsWith('.bat')
    ? `@${command.map((word) => inBatchFile(word, folder)).join(' ')} %*\r\n`
    : `#!/bin/sh\nNODE_OPTIONS= exec ${command.map(inQuotes).join(' ')} "$@"\n`
  writeFileSync(path, script, { mode: 0o755 })
}

const inQuotes = (word: string) => `'${word.replaceAll("'", "'\\''")}'`

/** Paths from the file's own folder: Windows would read the merchant's name, which is in most, in other letters. */
function inBatchFile(word: string, folder: string): string {
  const path = isAbsolute(word) ? relative(folder, word) : word
  // Another drive has no such path.
  return isAbsolute(word) && !isAbsolute(path) ? `"%~dp0${path}"` : `"${path}"`
}
