import { rmSync } from 'node:fs'

/** Deletes a test's folder. On Windows, files that are still in use remain until the next test run deletes them. */
export function removeFolder(folder: string): void {
  try {
    rmSync(folder, { recursive: true, force: true, maxRetries: 10 })
  } catch {
    // The remaining files are in the temporary folder of this test run.
  }
}
