import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join, relative } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import { resolveNamedImport } from './named-imports.mjs'

const CORE = 'src/main'
const ASSISTANT = `${CORE}/assistant`
const SHARED_BASE = ['src/shared', 'src/theme', 'src/shell/desktop']
const THEME = 'src/theme'

/** The core's folders, lowest layer first. Each may only import those before it, which prevents circular imports. */
const CORE_ORDER = [
  'base',
  'service',
  'files',
  'stores',
  'assistant/tool-list',
  'assistant/gates',
  'assistant/design',
  'assistant/review',
  'assistant/designer',
  'assistant/claude',
  'devices',
  'assistant/preview',
  'assistant/media',
  'assistant/research',
  'screenshots',
  'assistant/tools',
  'assistant/run',
  'app',
].map((name) => `${CORE}/${name}`)

/** Modules of Node.js that access neither files nor the network. */
const PURE_NODE_MODULES = ['node:crypto', 'node:util']

/**
 * Folders of pure functions, with the packages that each may import. None of these packages accesses files or the
 * network. The compiler rules out `fetch` and similar globals, see `src/shared/tsconfig.json`.
 */
const PURE_FOLDERS = {
  'src/shared': [],
  [THEME]: PURE_NODE_MODULES,
  [`${ASSISTANT}/tool-list`]: PURE_NODE_MODULES,
  [`${ASSISTANT}/gates`]: PURE_NODE_MODULES,
}

const WINDOW = 'src/renderer/src'

/**
 * The folders that each folder may import, apart from itself. If several rows apply to a file, the one with the longest
 * path counts.
 */
const MAY_IMPORT = {
  'src/shared': [],
  // These functions are pure, so that the demo's store app can use them in a browser, and changing a design never
  // accesses the network.
  [THEME]: ['src/shared'],
  'src/shell': ['src/shared'],
  'src/preload': ['src/shared', 'src/shell'],
  'src/launcher': ['src/shared', `${CORE}/base`, `${CORE}/app/self-update`],
  ...Object.fromEntries(CORE_ORDER.map((folder, index) => [folder, [...SHARED_BASE, ...CORE_ORDER.slice(0, index)]])),
  [`${CORE}/base`]: [...SHARED_BASE, 'package.json'],
  [`${ASSISTANT}/tool-list`]: ['src/shared'],
  [`${ASSISTANT}/gates`]: ['src/shared', `${ASSISTANT}/tool-list`],
  [CORE]: ['src/shared', THEME, 'src/shell', CORE],
  [WINDOW]: ['src/shared', WINDOW],
}

/** Packages that only the given folders may import. */
const RESTRICTED_PACKAGES = {
  react: [WINDOW, 'demo/store-app'],
  'react-dom': [WINDOW, 'demo/store-app'],
  'devtools-protocol': ['src/shell'],
}

const IMPORT_PATTERN = /(?:\bfrom|\bimport)\s*\(?\s*'([^'\s]+)'/g
const PAGES = `${WINDOW}/pages`

const isIn = (path, folder) => path === folder || path.startsWith(`${folder}/`)

/** Returns why a file may not import another file or a package; null if it may. */
export function refusal(file, imported) {
  if (!/^[.#]/.test(imported)) return getPackageRefusal(file, imported)
  const path = imported.startsWith('#') ? resolveNamedImport(imported) : join(dirname(file), imported)
  const target = path.replaceAll('\\', '/')
  return getPageRefusal(file, target) ?? getFolderRefusal(file, target)
}

function getPackageRefusal(file, name) {
  const pure = Object.keys(PURE_FOLDERS).find((folder) => isIn(file, folder))
  if (pure && !PURE_FOLDERS[pure].includes(name))
    return `${pure} contains pure functions, which may not import this package`
  const folders = Object.hasOwn(RESTRICTED_PACKAGES, name) ? RESTRICTED_PACKAGES[name] : null
  return !folders || folders.some((folder) => isIn(file, folder)) ? null : `only ${folders.join(' and ')} may import it`
}

function getPageRefusal(file, target) {
  const getPage = (path) => (isIn(path, PAGES) ? path.split('/')[4] : null)
  const targetPage = getPage(target)
  if (targetPage === null || getPage(file) === targetPage || isIn(file, `${WINDOW}/app`)) return null
  return 'pages may not import each other, so move shared code out of their folders'
}

function getFolderRefusal(file, target) {
  const parentFolders = Object.keys(MAY_IMPORT).filter((folder) => isIn(file, folder))
  const [ownFolder] = parentFolders.sort((a, b) => b.length - a.length)
  if (ownFolder === CORE && dirname(file) !== CORE) return 'its folder is missing from CORE_ORDER'
  if (!ownFolder || [ownFolder, ...MAY_IMPORT[ownFolder]].some((folder) => isIn(target, folder))) return null
  return `${ownFolder} may import ${MAY_IMPORT[ownFolder].join(', ') || 'no other folder'}`
}

function check(root) {
  const sources = readdirSync(join(root, 'src'), { recursive: true, withFileTypes: true }).filter(
    (entry) => entry.isFile() && /\.tsx?$/.test(entry.name) && !/\.test\.|^test-/.test(entry.name),
  )
  let hasPassed = true
  for (const { parentPath, name } of sources) {
    const path = join(parentPath, name)
    const file = relative(root, path).replaceAll('\\', '/')
    for (const [, imported] of readFileSync(path, 'utf8').matchAll(IMPORT_PATTERN)) {
      const reason = refusal(file, imported)
      if (!reason) continue
      console.error(`${file} imports ${imported}: ${reason}.`)
      hasPassed = false
    }
  }
  return hasPassed
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  process.exit(check(fileURLToPath(new URL('..', import.meta.url))) ? 0 : 1)
}
