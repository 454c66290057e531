import { join } from 'node:path'
import { checkNode, installPackages, root } from './install.mjs'

/** Runs a program from `tests` that uses the real application, on a virtual screen if there is no other. */
export async function runTestProgram(name) {
  checkNode()
  installPackages()
  const { buildIfStale } = await import('./build.mjs')
  await buildIfStale()
  const { startScreen } = await import('./screen.mjs')
  const endScreen = await startScreen()

  const { build } = await import('esbuild')
  const outfile = join(root, 'out', `${name}.js`)
  const bundleOptions = { bundle: true, platform: 'node', format: 'esm', target: 'node20', packages: 'external' }
  await build({ ...bundleOptions, absWorkingDir: root, entryPoints: [`tests/${name}.ts`], outfile })
  process.chdir(root)
  await import(outfile)
  endScreen()
  process.exit()
}
