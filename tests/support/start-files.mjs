import childProcess from 'node:child_process'
import { readFileSync, statSync } from 'node:fs'
import { syncBuiltinESMExports } from 'node:module'
import { delimiter, join } from 'node:path'

// Fake programs are scripts on every system, but Windows can't run scripts directly. In a process that imports this
// file, `spawn` and `execFile` run the command inside the script instead.
for (const name of ['spawn', 'execFile']) {
  const start = childProcess[name]
  childProcess[name] = (program, ...more) => {
    const [args, options = {}, ...rest] = more
    if (!Array.isArray(args)) return start(program, ...more)
    // If the call goes through the command interpreter, the program is the first quoted argument.
    const command = options.windowsVerbatimArguments ? parseQuotedArguments(args.at(-1)) : [program, ...args]
    const [node, ...scriptArgs] = readStartFile(command[0] ?? '', options.env ?? process.env)
    if (node === undefined) return start(program, ...more)
    const allArgs = [...scriptArgs, ...command.slice(1)]
    return start(node, allArgs, { ...options, windowsVerbatimArguments: false }, ...rest)
  }
}
syncBuiltinESMExports()

function parseQuotedArguments(command) {
  return Array.from(command.slice(1, -1).matchAll(/"([^"]*)"/g), ([, argument]) => argument)
}

/** Returns the command in a start file, split into arguments; empty if the program isn't a start file. */
function readStartFile(program, { Path = '', PATH = Path }) {
  const candidates = [program, ...PATH.split(delimiter).map((folder) => join(folder, program))]
  const path = candidates.find((candidate) => statSync(candidate, { throwIfNoEntry: false })?.isFile())
  if (!path || statSync(path).size > 10_000) return []
  const script = readFileSync(path, 'utf8')
  if (!script.startsWith('#!')) return []
  return Array.from(script.matchAll(/'((?:[^']|'\\'')*)'/g), ([, argument]) => argument.replaceAll("'\\''", "'"))
}
