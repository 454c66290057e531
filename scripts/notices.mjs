import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { root } from './install.mjs'

/** Files that contain licence terms. Icon sets name their authors in `info.json`. */
const LICENCE = /^(?:licen[cs]e|notice|third.party|info\.json$)/i

/** Returns the licence notices of Node.js and all packages. Each copy must include them, as bundling removes them. */
export function getThirdPartyNotices() {
  const { packages } = JSON.parse(readFileSync(join(root, 'node_modules/.package-lock.json'), 'utf8'))
  const shipped = Object.keys(packages).filter((path) => !packages[path].dev)
  const notices = [getRuntimeNotice(), ...shipped.map((path) => getPackageNotice(join(root, path)))]
  return [...new Set(notices)].join(`\n\n${'-'.repeat(80)}\n\n`)
}

function getRuntimeNotice() {
  const title = `Node.js ${process.version}, https://github.com/nodejs/node/blob/${process.version}/LICENSE`
  // In archives of Node.js, the licence is next to the program or one folder up. Other installations may not include
  // it.
  const file = ['.', '..'].map((parent) => join(dirname(process.execPath), parent, 'LICENSE')).find(existsSync)
  return file ? `${title}\n\n${readFileSync(file, 'utf8').trim()}` : title
}

function getPackageNotice(folder) {
  const { name, version, license, repository } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'))
  const title = [`${name} ${version}`, license, repository?.url ?? repository].filter(Boolean).join(', ')
  const files = readdirSync(folder)
  const licences = files.filter((file) => LICENCE.test(file))
  // The libraries that `sharp` uses list their licences in a README.
  const texts = licences.length > 0 ? licences : files.filter((file) => /^readme/i.test(file))
  return [title, ...texts.map((file) => readFileSync(join(folder, file), 'utf8').trim())].join('\n\n')
}
