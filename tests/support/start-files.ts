import type { ChildProcess, SpawnOptions } from 'node:child_process'
import { existsSync, readFileSync, statSync } from 'node:fs'
import { vi } from 'vitest'
import { findProgram } from '../../src/main/base/programs'

type Start = (program: string, words: readonly string[], options?: SpawnOptions, ...rest: unknown[]) => ChildProcess

// Windows starts no scripts, and what stands in for a program is one on every system. There, this starts what it leads to.
vi.mock('node:child_process', async (original) => {
  const system = await original<Record<'spawn' | 'execFile', Start>>()
  const readingScripts =
    (start: Start): Start =>
    (program, words, options, ...rest) => {
      // In the command interpreter the program is the first of the words in quotes.
      const line = options?.windowsVerbatimArguments ? inQuotes(words.at(-1) ?? '') : [program, ...words]
      const [node, ...leading] = scriptOf(line[0] ?? '', options?.env ?? process.env)
      if (node === undefined) return start(program, words, options, ...rest)
      return start(node, [...leading, ...line.slice(1)], { ...options, windowsVerbatimArguments: false }, ...rest)
    }
  return { ...system, spawn: readingScripts(system.spawn), execFile: readingScripts(system.execFile) }
})

const inQuotes = (line: string) => Array.from(line.slice(1, -1).matchAll(/"([^"]*)"/g), ([, word = '']) => word)

/** The words of the command that a start file consists of; none where the program is no such file. */
function scriptOf(program: string, { PATH }: NodeJS.ProcessEnv): string[] {
  const path = existsSync(program) ? program : findProgram([program], PATH)
  if (!path || statSync(path).size > 10_000) return []
  const script = readFileSync(path, 'utf8')
  if (!script.startsWith('#!')) return []
  return Array.from(script.matchAll(/'((?:[^']|'\\'')*)'/g), ([, word = '']) => word.replaceAll("'\\''", "'"))
}
