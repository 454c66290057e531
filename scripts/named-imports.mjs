import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { root } from './install.mjs'

const { imports } = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8'))

/** The file behind an import such as `#shared/records`, by the `imports` of package.json. */
export function namedFile(name) {
  const [pattern, file] = Object.entries(imports).find(([known]) => name.startsWith(known.slice(0, -1)))
  return file.slice('./'.length).replace('*', name.slice(pattern.length - 1))
}
