/** Returns the iOS version in a runtime's identifier: 17.0.1 for `…SimRuntime.iOS-17-0-1`. Null for other systems. */
export function parseIosVersion(identifier: string): number[] | null {
  const version = /\biOS-(\d+(?:-\d+)*)$/.exec(identifier)?.[1]
  return version ? version.split('-').map(Number) : null
}

/** Compares versions for sorting, newest first. Missing parts count as 0, so 18 equals 18.0. */
export function compareVersionsNewestFirst(a: readonly number[], b: readonly number[]): number {
  const longer = a.length > b.length ? a : b
  const differences = longer.map((_, index) => (b[index] ?? 0) - (a[index] ?? 0))
  return differences.find((difference) => difference !== 0) ?? 0
}

/** Returns a simulator's label for device pickers, such as "iPhone 15 Pro · iOS 17.2". */
export const formatSimulatorName = (name: string, version: string): string => `${name} · iOS ${version}`
