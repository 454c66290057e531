import programs from 'node:child_process'
import { readFileSync, statSync } from 'node:fs'
import { syncBuiltinESMExports } from 'node:module'
import { delimiter, join } from 'node:path'

// Fake programs are scripts on every system, but Windows can't run scripts directly. In a process that imports this
// file, `spawn` and `execFile` run the command inside the script instead.
for (const name of ['spawn', 'execFile']) {
  const start = programs[name]
  programs[name] = (program, ...more) => {
    const [words, options = {}, ...rest] = more
    if (!Array.isArray(words)) return start(program, ...more)
    // If the call goes through the command interpreter, the program is the first quoted argument.
    const line = options.windowsVerbatimArguments ? inQuotes(words.at(-1)) : [program, ...words]
    const [node, ...leading] = scriptOf(line[0] ?? '', options.env ?? process.env)
    if (node === undefined) return start(program, ...more)
    return start(node, [...leading, ...line.slice(1)], { ...options, windowsVerbatimArguments: false }, ...rest)
  }
}
syncBuiltinESMExports()

function inQuotes(line) {
  return Array.from(line.slice(1, -1).matchAll(/"([^"]*)"/g), ([, word]) => word)
}

/** Returns the command in a start file, split into arguments; empty if the program isn't a start file. */
function scriptOf(program, { Path = '', PATH = Path }) {
  const places = [program, ...PATH.split(delimiter).map((folder) => join(folder, program))]
  const path = places.find((place) => statSync(place, { throwIfNoEntry: false })?.isFile())
  if (!path || statSync(path).size > 10_000) return []
  const script = readFileSync(path, 'utf8')
  if (!script.startsWith('#!')) return []
  return Array.from(script.matchAll(/'((?:[^']|'\\'')*)'/g), ([, word]) => word.replaceAll("'\\''", "'"))
}
