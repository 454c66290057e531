import { getOwn, isRecord, isReservedName, type JsonRecord, recordOrEmpty } from '#shared/records'

/** Returns a copy of `base` with a validated patch merged in. Null deletes a key, and empty records are deleted too. */
export function mergePatch(base: unknown, patch: unknown): JsonRecord {
  const merged = isRecord(base) ? structuredClone(base) : {}
  for (const [key, value] of Object.entries(recordOrEmpty(patch))) {
    if (isReservedName(key)) continue
    const canMerge = isRecord(value) && !isColorPair(value)
    const newValue = canMerge ? mergeMember(getOwn(merged, key), value) : structuredClone(value)
    if (newValue === null) delete merged[key]
    else merged[key] = newValue
  }
  return merged
}

/** Whether a value is a pair of a light and a dark colour. Such pairs are replaced whole, never merged. */
function isColorPair(value: unknown): boolean {
  if (!isRecord(value)) return false
  const keys = Object.keys(value)
  return keys.length > 0 && keys.every((key) => key === 'light' || key === 'dark')
}

function mergeMember(saved: unknown, patch: JsonRecord): JsonRecord | null {
  const merged = mergePatch(isColorPair(saved) ? {} : saved, patch)
  return Object.keys(merged).length > 0 ? merged : null
}
