import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import manifest from '../../../package.json'
import { readJsonFile } from './atomic-file'

/** What the packaging script has saved about an installed copy. */
export interface Installation {
  version: string
  /** The public key that verifies downloaded versions; empty when this build takes no updates. */
  updateKey: string
  /** The version of the bundled Node.js, such as `v20.19.0`. */
  runtime: string
  /** Addresses set by the build, in place of the demo's. */
  settings: Record<string, string>
}

export const PRODUCT_NAME = 'Tessaly-AI'

/** Where the built core lies: `out` in the source tree, `app` in an installed copy. */
export const programFolder = dirname(fileURLToPath(import.meta.url))

/** Null in a copy that runs from source. */
export const installation = (readJsonFile(join(programFolder, 'installed.json')) ?? null) as Installation | null
export const isInstalled = installation !== null
export const version = installation?.version ?? manifest.version
