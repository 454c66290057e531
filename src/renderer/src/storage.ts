/**
 * The window's local storage. It can be full or blocked, and no page may fail for that: what can't be written is kept
 * for as long as the window is open.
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

/** Answers false when the value is kept in memory only. */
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
