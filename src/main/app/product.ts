import { existsSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import manifest from '../../../package.json'

export const PRODUCT_NAME = 'Tessaly-AI'
export const version: string = manifest.version

/** Where the built core lies: `out` in the source tree, the application's folder in an installed copy. */
export const programFolder = dirname(fileURLToPath(import.meta.url))

/** An installed copy carries this file beside its core. */
export const isInstalled = existsSync(join(programFolder, 'installed.json'))
