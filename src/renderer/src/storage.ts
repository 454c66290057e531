/**
 * Values that could not be written to the local storage, which can be full or blocked. They are kept while the window
 * is open, so that no page fails.
 */
const unsaved = new Map<string, string | null>()

export function readStored(key: string): string | null {
  const kept = unsaved.get(key)
  if (kept !== undefined) return kept
  try {
    return localStorage.getItem(key)
  } catch {
    return null
  }
}

/** Returns false when the value is only kept in memory. */
export function writeStored(key: string, value: string): boolean {
  try {
    localStorage.setItem(key, value)
    unsaved.delete(key)
    return true
  } catch {
    unsaved.set(key, value)
    return false
  }
}

export function removeStored(key: string): void {
  try {
    localStorage.removeItem(key)
    unsaved.delete(key)
  } catch {
    unsaved.set(key, null)
  }
}
