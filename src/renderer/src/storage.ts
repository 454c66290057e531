/** Fallback for values that `localStorage` rejected because it is full or blocked. Null marks a removed key. */
const unsavedValues = new Map<string, string | null>()

export function getStoredValue(key: string): string | null {
  const unsavedValue = unsavedValues.get(key)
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
    unsavedValues.delete(key)
    return true
  } catch {
    unsavedValues.set(key, value)
    return false
  }
}

export function removeStoredValue(key: string): void {
  try {
    localStorage.removeItem(key)
    unsavedValues.delete(key)
  } catch {
    unsavedValues.set(key, null)
  }
}
