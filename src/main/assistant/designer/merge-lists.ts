import { isDeepStrictEqual } from 'node:util'
import { getOwn, isRecord } from '#shared/records'

/**
 * Three-way merge for the lists in a manual change. `before` is the version on which the merchant's change is based,
 * `current` the saved version, which may contain other users' changes. Lists are saved as a whole, so without a merge,
 * items that others have added would be deleted.
 */
export function mergeConcurrentLists(mine: unknown, before: unknown, current: unknown): unknown {
  if (Array.isArray(mine))
    return Array.isArray(before) && Array.isArray(current) ? mergeList(mine, before, current) : mine
  if (!isRecord(mine) || !isRecord(before) || !isRecord(current)) return mine
  return Object.fromEntries(
    Object.entries(mine).map(([key, value]) => [
      key,
      mergeConcurrentLists(value, getOwn(before, key), getOwn(current, key)),
    ]),
  )
}

type List = readonly unknown[]

function mergeList(mine: List, before: List, theirs: List): unknown[] {
  if (isDeepStrictEqual(before, theirs)) return [...mine]
  const myOldIndexes = findPreviousIndexes(before, mine)
  const theirOldIndexes = findPreviousIndexes(before, theirs)
  const merged: { oldIndex: number | null; item: unknown }[] = []
  for (const [index, item] of mine.entries()) {
    const oldIndex = myOldIndexes[index] ?? null
    // The merchant has added this item.
    if (oldIndex === null) {
      merged.push({ oldIndex, item })
      continue
    }
    const theirIndex = theirOldIndexes.indexOf(oldIndex)
    if (theirIndex >= 0) merged.push({ oldIndex, item: mergeItem(item, before[oldIndex], theirs[theirIndex]) })
    // Another user has removed this item. Restore it only if the merchant has just changed it.
    else if (!isDeepStrictEqual(item, before[oldIndex])) merged.push({ oldIndex, item })
  }
  // Insert the items that others have added. Each one goes after the item that precedes it in their list.
  let insertIndex = 0
  for (const [index, item] of theirs.entries()) {
    const oldIndex = theirOldIndexes[index] ?? null
    // Both may have added the same item, so compare new items by value.
    const mergedIndex = merged.findIndex((entry) =>
      oldIndex === null ? isDeepStrictEqual(entry.item, item) : entry.oldIndex === oldIndex,
    )
    if (mergedIndex >= 0) {
      insertIndex = mergedIndex + 1
      continue
    }
    const isRemovedByMerchant = oldIndex !== null
    if (isRemovedByMerchant) continue
    merged.splice(insertIndex, 0, { oldIndex, item })
    insertIndex += 1
  }
  return merged.map(({ item }) => item)
}

/**
 * Returns the index in `before` for each item of `current`; null for added items. A changed item is recognised by the
 * position of its neighbours.
 */
function findPreviousIndexes(before: List, current: List): (number | null)[] {
  const oldIndexes: (number | null)[] = current.map(() => null)
  function findUnassigned(matches: (old: unknown, oldIndex: number) => boolean): number | null {
    const found = before.findIndex((old, oldIndex) => !oldIndexes.includes(oldIndex) && matches(old, oldIndex))
    return found >= 0 ? found : null
  }
  // First match the unchanged items, since the changed ones are recognised by these neighbours.
  for (const [index, item] of current.entries()) {
    oldIndexes[index] = findUnassigned((old) => isDeepStrictEqual(old, item))
  }
  for (const index of current.keys()) {
    // The start and the end of the list also count as neighbours.
    const previousOldIndex = index === 0 ? -1 : oldIndexes[index - 1]
    const nextOldIndex = index === current.length - 1 ? before.length : oldIndexes[index + 1]
    oldIndexes[index] ??= findUnassigned(
      (_, oldIndex) => oldIndex - 1 === previousOldIndex || oldIndex + 1 === nextOldIndex,
    )
  }
  return oldIndexes
}

/** Merges two changed versions of an item, field by field. The merchant's values win. */
function mergeItem(mine: unknown, before: unknown, theirs: unknown): unknown {
  if (isDeepStrictEqual(before, mine)) return theirs
  if (!isRecord(before) || !isRecord(mine) || !isRecord(theirs)) return mine
  const changed = Object.entries(mine).filter(([key, value]) => !isDeepStrictEqual(value, getOwn(before, key)))
  return { ...theirs, ...Object.fromEntries(changed) }
}
