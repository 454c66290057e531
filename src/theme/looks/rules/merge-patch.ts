import { isRecord, isReservedName, type JsonRecord, own, recordOr } from '#shared/records'

/** A copy of `base` with a checked patch laid over it. Null clears a key, and records that become empty go. */
export function mergePatch(base: unknown, patch: unknown): JsonRecord {
  const merged = isRecord(base) ? structuredClone(base) : {}
  for (const [key, value] of Object.entries(recordOr(patch))) {
    if (isReservedName(key)) continue
    // A background is one thing: the veil over an old picture must not lie over the new colour.
    const isWhole = key === 'background' || isPair(value)
    const next = isRecord(value) && !isWhole ? mergeMember(own(merged, key), value) : structuredClone(value)
    if (next === null) delete merged[key]
    else merged[key] = next
  }
  return merged
}

/** A pair of colours is one value: it is replaced whole, never side by side. */
function isPair(value: unknown): boolean {
  if (!isRecord(value)) return false
  const keys = Object.keys(value)
  return keys.length > 0 && keys.every((key) => key === 'light' || key === 'dark')
}

function mergeMember(saved: unknown, patch: JsonRecord): JsonRecord | null {
  const merged = mergePatch(isPair(saved) ? {} : saved, patch)
  return Object.keys(merged).length > 0 ? merged : null
}
