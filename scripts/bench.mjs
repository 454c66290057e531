import { join } from 'node:path'
import { checkNode, installPackages, root } from './install.mjs'

// Prints how fast the application is, each figure beside a yardstick that was measured in the same run.
checkNode()
installPackages()
const { buildIfStale } = await import('./build.mjs')
await buildIfStale()
const { startScreen } = await import('./screen.mjs')
const endScreen = await startScreen()

const { build } = await import('esbuild')
const outfile = join(root, 'out', 'bench.js')
const bundling = { bundle: true, platform: 'node', format: 'esm', target: 'node20', packages: 'external' }
await build({ ...bundling, absWorkingDir: root, entryPoints: ['tests/bench.ts'], outfile })
process.chdir(root)
await import(outfile)
endScreen()
process.exit()
