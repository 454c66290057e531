import { rmSync } from 'node:fs'

/** Removes what a test has kept. What a program still uses stays on Windows, until the next run removes it. */
export function removeFolder(folder: string): void {
  try {
    rmSync(folder, { recursive: true, force: true, maxRetries: 10 })
  } catch {
    // All of it lies in the run's own temporary folder.
  }
}
