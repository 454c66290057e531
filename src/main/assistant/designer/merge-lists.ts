import { isDeepStrictEqual } from 'node:util'
import { isRecord, own } from '#shared/records'

/**
 * Three-way merge for the lists in a manual change. `before` is the version that the merchant has edited, `now` the
 * saved version, which may contain other users' changes. Lists are saved as a whole, so without a merge, items that
 * others have added would be deleted.
 */
export function mergeConcurrentLists(set: unknown, before: unknown, now: unknown): unknown {
  if (Array.isArray(set)) return Array.isArray(before) && Array.isArray(now) ? mergeList(before, set, now) : set
  if (!isRecord(set) || !isRecord(before) || !isRecord(now)) return set
  return Object.fromEntries(
    Object.entries(set).map(([key, value]) => [key, mergeConcurrentLists(value, own(before, key), own(now, key))]),
  )
}

type List = readonly unknown[]

function mergeList(before: List, mine: List, theirs: List): unknown[] {
  if (isDeepStrictEqual(before, theirs)) return [...mine]
  const myPlaces = findPreviousIndexes(before, mine)
  const theirPlaces = findPreviousIndexes(before, theirs)
  const joined = mine.flatMap((item, at) => {
    const place = myPlaces[at] ?? NEW_ITEM
    const there = theirPlaces.indexOf(place)
    if (place === NEW_ITEM) return [{ place, item }]
    if (there >= 0) return [{ place, item: mergeItem(before[place], item, theirs[there]) }]
    // Another user has removed this item. Restore it only if the merchant has just changed it.
    return isDeepStrictEqual(item, before[place]) ? [] : [{ place, item }]
  })
  let next = 0
  for (const [at, item] of theirs.entries()) {
    const place = theirPlaces[at] ?? NEW_ITEM
    const known = joined.findIndex((one) =>
      place === NEW_ITEM ? isDeepStrictEqual(one.item, item) : one.place === place,
    )
    if (known >= 0) next = known + 1
    else if (place === NEW_ITEM) {
      joined.splice(next, 0, { place, item })
      next += 1
    }
  }
  return joined.map(({ item }) => item)
}

const NEW_ITEM = -2

/**
 * Returns the index in `before` for each item of `now`; `NEW_ITEM` for added items. A changed item is recognised by the
 * position of its neighbours.
 */
function findPreviousIndexes(before: List, now: List): number[] {
  const places = now.map(() => NEW_ITEM)
  for (const [at, item] of now.entries()) {
    places[at] = before.findIndex((old, place) => !places.includes(place) && isDeepStrictEqual(old, item))
    if (places[at] === -1) places[at] = NEW_ITEM
  }
  const placeAt = (at: number) => (at < 0 ? -1 : (places[at] ?? before.length))
  for (const at of now.keys()) {
    if (places[at] !== NEW_ITEM) continue
    const isHere = (place: number) => placeAt(at - 1) === place - 1 || placeAt(at + 1) === place + 1
    const place = before.findIndex((_, old) => !places.includes(old) && isHere(old))
    if (place >= 0) places[at] = place
  }
  return places
}

/** Merges two changed versions of an item, field by field. The merchant's values win. */
function mergeItem(before: unknown, mine: unknown, theirs: unknown): unknown {
  if (isDeepStrictEqual(before, mine)) return theirs
  if (!isRecord(before) || !isRecord(mine) || !isRecord(theirs)) return mine
  const changed = Object.entries(mine).filter(([key, value]) => !isDeepStrictEqual(value, own(before, key)))
  return { ...theirs, ...Object.fromEntries(changed) }
}
