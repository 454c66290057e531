/** Matches versions such as "v1.2.3-beta.1". Build metadata at the end is ignored. */
const PARSE = /^v?(\d+)\.(\d+)\.(\d+)(?:-([0-9A-Za-z.-]+))?/

/**
 * Returns -1 if `a` is older than `b`, 1 if it is newer, and 0 otherwise. Invalid versions are older than valid ones.
 */
export function compareVersions(a: string, b: string): -1 | 0 | 1 {
  const left = PARSE.exec(a.trim())
  const right = PARSE.exec(b.trim())
  if (!left && !right) return 0
  if (!left) return -1
  if (!right) return 1
  for (const part of [1, 2, 3]) {
    const difference = compare(Number(left[part]), Number(right[part]))
    if (difference) return difference
  }
  const [leftPreRelease, rightPreRelease] = [left[4], right[4]]
  if (leftPreRelease === rightPreRelease) return 0
  if (leftPreRelease === undefined) return 1
  if (rightPreRelease === undefined) return -1
  // Compare pre-releases as strings, so beta.10 comes before beta.9.
  return compare(leftPreRelease, rightPreRelease)
}

function compare<T extends string | number>(a: T, b: T): -1 | 0 | 1 {
  if (a === b) return 0
  return a < b ? -1 : 1
}
