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
const PURE = {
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
  ...Object.fromEntries(CORE_ORDER.map((folder, at) => [folder, [...SHARED_BASE, ...CORE_ORDER.slice(0, at)]])),
  [`${CORE}/base`]: [...SHARED_BASE, 'package.json'],
  [`${ASSISTANT}/tool-list`]: ['src/shared'],
  [`${ASSISTANT}/gates`]: ['src/shared', `${ASSISTANT}/tool-list`],
  [CORE]: ['src/shared', THEME, 'src/shell', CORE],
  [WINDOW]: ['src/shared', WINDOW],
}

/** Packages that only the given folders may import. */
const PACKAGES = {
  react: [WINDOW, 'demo/store-app'],
  'react-dom': [WINDOW, 'demo/store-app'],
  'devtools-protocol': ['src/shell'],
}

const IMPORT = /(?:\bfrom|\bimport)\s*\(?\s*'([^'\s]+)'/g
const PAGES = `${WINDOW}/pages`

const isIn = (path, folder) => path === folder || path.startsWith(`${folder}/`)

/** Returns why a file may not import another file or a package; null if it may. */
export function refusal(file, imported) {
  if (!/^[.#]/.test(imported)) return packageRefusal(file, imported)
  const path = imported.startsWith('#') ? resolveNamedImport(imported) : join(dirname(file), imported)
  const target = path.replaceAll('\\', '/')
  return pageRefusal(file, target) ?? folderRefusal(file, target)
}

function packageRefusal(file, name) {
  const pure = Object.keys(PURE).find((folder) => isIn(file, folder))
  if (pure && !PURE[pure].includes(name)) return `${pure} contains pure functions, which may not import this package`
  const folders = Object.hasOwn(PACKAGES, name) ? PACKAGES[name] : null
  return !folders || folders.some((folder) => isIn(file, folder)) ? null : `only ${folders.join(' and ')} may import it`
}

function pageRefusal(file, target) {
  const [from, to] = [file, target].map((path) => (isIn(path, PAGES) ? path.split('/')[4] : null))
  if (to === null || from === to || isIn(file, `${WINDOW}/app`)) return null
  return 'pages may not import each other, so move shared code out of their folders'
}

function folderRefusal(file, target) {
  const rows = Object.keys(MAY_IMPORT).filter((folder) => isIn(file, folder))
  const [row] = rows.sort((a, b) => b.length - a.length)
  if (row === CORE && dirname(file) !== CORE) return 'its folder is missing from CORE_ORDER'
  if (!row || isIn(target, row) || MAY_IMPORT[row].some((folder) => isIn(target, folder))) return null
  return `${row} may import ${MAY_IMPORT[row].join(', ') || 'no other folder'}`
}

function check(root) {
  const problems = readdirSync(join(root, 'src'), { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile() && /\.tsx?$/.test(entry.name) && !/\.test\.|^test-/.test(entry.name))
    .flatMap((entry) => {
      const path = join(entry.parentPath, entry.name)
      const file = relative(root, path).replaceAll('\\', '/')
      return [...readFileSync(path, 'utf8').matchAll(IMPORT)].flatMap(([, imported]) => {
        const reason = refusal(file, imported)
        return reason ? [`${file} imports ${imported}: ${reason}.`] : []
      })
    })
  for (const problem of problems) console.error(problem)
  return problems.length === 0
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  process.exit(check(fileURLToPath(new URL('..', import.meta.url))) ? 0 : 1)
}
