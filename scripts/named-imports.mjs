import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { root } from './install.mjs'

const { imports } = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8'))

/** Returns the path of an import such as `#shared/records`, using the `imports` in package.json. */
export function resolveNamedImport(name) {
  const [pattern, file] = Object.entries(imports).find(([known]) => name.startsWith(known.slice(0, -1)))
  return file.slice('./'.length).replace('*', name.slice(pattern.length - 1))
}
