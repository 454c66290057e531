import { readdirSync, readFileSync } from 'node:fs'
import { join, posix } from 'node:path'
import { pathToFileURL } from 'node:url'
import { root } from './install.mjs'

const FOLDERS = ['src', 'demo', 'tests', 'scripts']
/** These are read by a tool, not by one of our files. */
const READ_FROM_OUTSIDE = /\.config\.ts$|\.d\.m?ts$/

const EXPORT =
  /^export (?:declare )?(?:async )?(?:const|let|function\*?|class|interface|type|enum) (\w+)|^export (?:type )?\{([^}]*)\}/gm
const IMPORT = /^(?:import|export) (?:type )?(?:\w+, )?(?:\{([^}]*)\}|\* as (\w+)) from '([.#][^']*)'/gm
const LATE_IMPORT = /(?:(?:const|let) \{([^}]*)\} = await )?import\(\s*'([.#][^']*)'\s*\)(?:\.(\w+))?/g

/** The exports that no other file imports, as "file: name". `files` holds the text of each source file by its path. */
export function unusedExports(files) {
  const used = new Set()
  const useAll = (file) => used.add(`${file}: *`)
  for (const [file, code] of files) {
    for (const [, names, space, from] of code.matchAll(IMPORT)) {
      const target = resolve(files, file, from)
      if (names !== undefined) for (const name of namesIn(names)) used.add(`${target}: ${name}`)
      else if (new RegExp(`\\b${space}\\b(?!\\.|')`).test(code.replace(`* as ${space}`, ''))) useAll(target)
      else for (const [, name] of code.matchAll(new RegExp(`\\b${space}\\.(\\w+)`, 'g'))) used.add(`${target}: ${name}`)
    }
    for (const [, names, from, member] of code.matchAll(LATE_IMPORT)) {
      const target = resolve(files, file, from)
      if (names !== undefined) for (const name of namesIn(names.replaceAll(':', ' as '))) used.add(`${target}: ${name}`)
      else if (member && member !== 'then') used.add(`${target}: ${member}`)
      else useAll(target)
    }
  }
  return [...files]
    .filter(([file]) => !READ_FROM_OUTSIDE.test(file) && !used.has(`${file}: *`))
    .flatMap(([file, code]) =>
      [...code.matchAll(EXPORT)]
        .flatMap(([, name, list]) => (name ? [name] : list.split(',').map((part) => part.trim().split(' ').at(-1))))
        .filter((name) => name && !used.has(`${file}: ${name}`))
        .map((name) => `${file}: ${name}`),
    )
}

const namesIn = (list) =>
  list
    .split(',')
    .map(
      (part) =>
        part
          .trim()
          .replace(/^type /, '')
          .split(/\s/)[0],
    )
    .filter(Boolean)

function resolve(files, file, from) {
  const path = from.startsWith('#shared/')
    ? from.replace('#shared/', 'src/shared/')
    : posix.join(posix.dirname(file), from)
  return [path, `${path}.ts`, `${path}.tsx`, `${path}/index.ts`, `${path}/index.tsx`].find((name) => files.has(name))
}

function sources() {
  const names = FOLDERS.flatMap((folder) =>
    readdirSync(join(root, folder), { recursive: true }).map((name) => `${folder}/${name.replaceAll('\\', '/')}`),
  )
  const code = names.filter((name) => /\.(?:tsx?|mjs)$/.test(name))
  return new Map(code.map((name) => [name, readFileSync(join(root, name), 'utf8')]))
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  const unused = unusedExports(sources())
  for (const name of unused) console.error(`${name} is exported, but used by no other file.`)
  process.exitCode = unused.length > 0 ? 1 : 0
}
