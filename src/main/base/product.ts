import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import manifest from '../../../package.json'
import { readJsonFile } from './atomic-file'

/** The file `installed.json`, which the packaging script adds to an installed copy. */
export interface InstallationInfo {
  version: string
  /** The public key that verifies updates; empty if this build can't be updated. */
  updateKey: string
  /** The version of the bundled Node.js, such as "v20.19.0". */
  runtime: string
  /** URLs and other settings of this build, which replace the demo's. */
  settings: Record<string, string>
}

export const PRODUCT_NAME = 'Tessaly-AI'

/** The folder of the compiled core: `out` in the source tree, `app` in an installed copy. */
export const programFolder = dirname(fileURLToPath(import.meta.url))

/** The contents of `installed.json`; null if the application runs from source. */
export const installation = (readJsonFile(join(programFolder, 'installed.json')) ?? null) as InstallationInfo | null
export const isInstalledCopy = installation !== null
export const PRODUCT_VERSION = installation?.version ?? manifest.version
