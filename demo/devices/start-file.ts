import { mkdirSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'

/**
 * Makes a program that starts Node.js with these words, and then its own. Of these, Windows starts only batch files: for
 * its tests `tests/support/start-files.ts` reads the others.
 */
export function writeStartFile(path: string, ...words: string[]): void {
  const isBatchFile = path.endsWith('.bat')
  const command = [process.execPath, ...words]
  mkdirSync(dirname(path), { recursive: true })
  // Windows reads batch files in letters of its own, until they ask for ours.
  const script = isBatchFile
    ? `@chcp 65001 >nul\r\n@${command.map((word) => `"${word}"`).join(' ')} %*\r\n`
    : // Options for the Node.js of whoever starts it are not meant for this one.
      `#!/bin/sh\nNODE_OPTIONS= exec ${command.map(inQuotes).join(' ')} "$@"\n`
  writeFileSync(path, script, { mode: 0o755 })
}

const inQuotes = (word: string) => `'${word.replaceAll("'", "'\\''")}'`
