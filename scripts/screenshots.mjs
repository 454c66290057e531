import { join } from 'node:path'
import { checkNode, installPackages, root } from './install.mjs'

// Takes a picture of every screen of the real application into docs/screenshots.
checkNode()
installPackages()
const { buildIfStale } = await import('./build.mjs')
await buildIfStale()
const { startScreen } = await import('./screen.mjs')
const endScreen = await startScreen()

const { build } = await import('esbuild')
const outfile = join(root, 'out', 'screenshots.js')
const bundling = { bundle: true, platform: 'node', format: 'esm', target: 'node20', packages: 'external' }
await build({ ...bundling, absWorkingDir: root, entryPoints: ['tests/screenshots.ts'], outfile })
process.chdir(root)
await import(outfile)
endScreen()
process.exit()
