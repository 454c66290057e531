import { rmSync } from 'node:fs'

/** Removes a test's folder. On Windows, files that a program still uses stay until the next run removes them. */
export function removeFolder(folder: string): void {
  try {
    rmSync(folder, { recursive: true, force: true, maxRetries: 10 })
  } catch {
    // What is left is in the run's own temporary folder.
  }
}
