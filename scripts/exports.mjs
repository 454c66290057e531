import { readdirSync, readFileSync } from 'node:fs'
import { join, posix } from 'node:path'
import { pathToFileURL } from 'node:url'
import { root } from './install.mjs'
import { resolveNamedImport } from './named-imports.mjs'

const FOLDERS = ['src', 'demo', 'tests', 'scripts']
/** Files whose exports are used by tools, not by our own code. */
const USED_BY_TOOLS = /\.config\.ts$|\.d\.ts$/

const EXPORT =
  /^export (?:declare )?(?:async )?(?:const|let|function\*?|class|interface|type|enum) (\w+)|^export (?:type )?\{([^}]*)\}/gm
const IMPORT = /^(?:import|export) (?:type )?(?:\w+, )?(?:\{([^}]*)\}|\* as (\w+)) from '([.#][^']*)'/gm
const DYNAMIC_IMPORT = /(?:(?:const|let) \{([^}]*)\} = await )?import\(\s*'([.#][^']*)'\s*\)(?:\.(\w+))?/g

/** Matches tests and their helpers. Exports that only these files use are reported. */
const TEST_FILES = /\.test\.tsx?$|\/test-[\w-]+\.ts$|\/testing\.ts$|^tests\/|\/fake-core\//

/** Finds exports that are unused, or only used by tests. `files` maps the paths of source files to their code. */
export function findExportFaults(files) {
  const used = new Set()
  const usedByTests = new Set()
  for (const [file, code] of files) {
    const imports = TEST_FILES.test(file) ? usedByTests : used
    for (const imported of findImports(files, file, code)) imports.add(imported)
  }
  const faults = []
  for (const [file, code] of files) {
    if (USED_BY_TOOLS.test(file)) continue
    for (const name of findExports(code)) {
      const isIn = (imports) => imports.has(`${file}: ${name}`) || imports.has(`${file}: *`)
      if (isIn(used)) continue
      const isUsedHere = code.match(new RegExp(`\\b${name}\\b`, 'g')).length > 1
      if (!isIn(usedByTests)) faults.push(`${file}: ${name} is exported, but not used in any other file`)
      else if (!isUsedHere && !TEST_FILES.test(file)) faults.push(`${file}: ${name} is only used by tests`)
    }
  }
  return faults
}

/** Returns the imports of a file, as "file: name", or as "file: *" when the names can't be determined. */
function findImports(files, file, code) {
  const imports = []
  const add = (from, names) => {
    const target = resolve(files, file, from)
    for (const name of names) imports.push(`${target}: ${name}`)
  }
  for (const [, names, alias, from] of code.matchAll(IMPORT)) {
    add(from, names === undefined ? findMembers(code, alias) : parseNames(names))
  }
  for (const [, names, from, member] of code.matchAll(DYNAMIC_IMPORT)) {
    // `import(…).then(…)` passes on the whole module.
    const isWholeModule = member === undefined || member === 'then'
    add(from, names === undefined ? [isWholeModule ? '*' : member] : parseNames(names))
  }
  return imports
}

/** Returns the members that are used of a module imported as `* as alias`; "*" if the whole module is passed on. */
function findMembers(code, alias) {
  const isPassedOn = new RegExp(`\\b${alias}\\b(?!\\.|')`).test(code.replace(`* as ${alias}`, ''))
  if (isPassedOn) return ['*']
  return [...code.matchAll(new RegExp(`\\b${alias}\\.(\\w+)`, 'g'))].map(([, name]) => name)
}

const findExports = (code) =>
  [...code.matchAll(EXPORT)]
    .flatMap(([, name, list]) => (name ? [name] : list.split(',').map((part) => part.trim().split(' ').at(-1))))
    .filter(Boolean)

const parseNames = (list) => list.split(',').flatMap((part) => /^\s*(?:type )?(\w+)/.exec(part)?.[1] ?? [])

function resolve(files, file, from) {
  const path = from.startsWith('#') ? resolveNamedImport(from) : posix.join(posix.dirname(file), from)
  return [path, `${path}.ts`, `${path}.tsx`, `${path}/index.ts`, `${path}/index.tsx`].find((name) => files.has(name))
}

function readSources() {
  const names = FOLDERS.flatMap((folder) =>
    readdirSync(join(root, folder), { recursive: true }).map((name) => `${folder}/${name.replaceAll('\\', '/')}`),
  )
  const code = names.filter((name) => /\.(?:tsx?|mjs)$/.test(name))
  return new Map(code.map((name) => [name, readFileSync(join(root, name), 'utf8')]))
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  const faults = findExportFaults(readSources())
  for (const fault of faults) console.error(`${fault}.`)
  process.exitCode = faults.length > 0 ? 1 : 0
}
