import { isDeepStrictEqual } from 'node:util'
import { getOwn, isRecord } from '#shared/records'

/**
 * Three-way merge for the lists in a manual change. `before` is the version that the merchant has edited, `now` the
 * saved version, which may contain other users' changes. Lists are saved as a whole, so without a merge, items that
 * others have added would be deleted.
 */
export function mergeConcurrentLists(set: unknown, before: unknown, now: unknown): unknown {
  if (Array.isArray(set)) return Array.isArray(before) && Array.isArray(now) ? mergeList(before, set, now) : set
  if (!isRecord(set) || !isRecord(before) || !isRecord(now)) return set
  return Object.fromEntries(
    Object.entries(set).map(([key, value]) => [
      key,
      mergeConcurrentLists(value, getOwn(before, key), getOwn(now, key)),
    ]),
  )
}

type List = readonly unknown[]

function mergeList(before: List, mine: List, theirs: List): unknown[] {
  if (isDeepStrictEqual(before, theirs)) return [...mine]
  const myOldIndexes = findPreviousIndexes(before, mine)
  const theirOldIndexes = findPreviousIndexes(before, theirs)
  const merged = mine.flatMap((item, index) => {
    const oldIndex = myOldIndexes[index] ?? NEW_ITEM
    const theirIndex = theirOldIndexes.indexOf(oldIndex)
    if (oldIndex === NEW_ITEM) return [{ oldIndex, item }]
    if (theirIndex >= 0) return [{ oldIndex, item: mergeItem(before[oldIndex], item, theirs[theirIndex]) }]
    // Another user has removed this item. Restore it only if the merchant has just changed it.
    return isDeepStrictEqual(item, before[oldIndex]) ? [] : [{ oldIndex, item }]
  })
  let next = 0
  for (const [index, item] of theirs.entries()) {
    const oldIndex = theirOldIndexes[index] ?? NEW_ITEM
    const mergedIndex = merged.findIndex((entry) =>
      oldIndex === NEW_ITEM ? isDeepStrictEqual(entry.item, item) : entry.oldIndex === oldIndex,
    )
    if (mergedIndex >= 0) next = mergedIndex + 1
    else if (oldIndex === NEW_ITEM) {
      merged.splice(next, 0, { oldIndex, item })
      next += 1
    }
  }
  return merged.map(({ item }) => item)
}

const NEW_ITEM = -2

/**
 * Returns the index in `before` for each item of `now`; `NEW_ITEM` for added items. A changed item is recognised by the
 * position of its neighbours.
 */
function findPreviousIndexes(before: List, now: List): number[] {
  const oldIndexes = now.map(() => NEW_ITEM)
  for (const [index, item] of now.entries()) {
    oldIndexes[index] = before.findIndex(
      (old, oldIndex) => !oldIndexes.includes(oldIndex) && isDeepStrictEqual(old, item),
    )
    if (oldIndexes[index] === -1) oldIndexes[index] = NEW_ITEM
  }
  const oldIndexAt = (index: number) => (index < 0 ? -1 : (oldIndexes[index] ?? before.length))
  for (const index of now.keys()) {
    if (oldIndexes[index] !== NEW_ITEM) continue
    const isNextToNeighbour = (oldIndex: number) =>
      oldIndexAt(index - 1) === oldIndex - 1 || oldIndexAt(index + 1) === oldIndex + 1
    const oldIndex = before.findIndex((_, old) => !oldIndexes.includes(old) && isNextToNeighbour(old))
    if (oldIndex >= 0) oldIndexes[index] = oldIndex
  }
  return oldIndexes
}

/** Merges two changed versions of an item, field by field. The merchant's values win. */
function mergeItem(before: unknown, mine: unknown, theirs: unknown): unknown {
  if (isDeepStrictEqual(before, mine)) return theirs
  if (!isRecord(before) || !isRecord(mine) || !isRecord(theirs)) return mine
  const changed = Object.entries(mine).filter(([key, value]) => !isDeepStrictEqual(value, getOwn(before, key)))
  return { ...theirs, ...Object.fromEntries(changed) }
}
