/** Fallback for values that `localStorage` rejected because it is full or blocked. Null marks a removed key. */
const unsaved = new Map<string, string | null>()

export function getStoredValue(key: string): string | null {
  const unsavedValue = unsaved.get(key)
  if (unsavedValue !== undefined) return unsavedValue
  try {
    return localStorage.getItem(key)
  } catch {
    return null
  }
}

/** Stores a value in `localStorage`. Returns false if the value could only be kept in memory. */
export function setStoredValue(key: string, value: string): boolean {
  try {
    localStorage.setItem(key, value)
    unsaved.delete(key)
    return true
  } catch {
    unsaved.set(key, value)
    return false
  }
}

export function removeStoredValue(key: string): void {
  try {
    localStorage.removeItem(key)
    unsaved.delete(key)
  } catch {
    unsaved.set(key, null)
  }
}
