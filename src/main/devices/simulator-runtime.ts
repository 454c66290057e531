/** Parses the system and version in a runtime's identifier: `…SimRuntime.iOS-17-0-1` is iOS 17.0.1. */
export function parseRuntimeId(identifier: string): { system: string; version: number[] } | null {
  const [, system, version] = /([a-z]+)-(\d+(?:-\d+)*)$/i.exec(identifier) ?? []
  return system && version ? { system, version: version.split('-').map(Number) } : null
}

/** Returns the iOS version in a runtime's identifier; null for other systems, such as watchOS. */
export function parseIosVersion(identifier: string): number[] | null {
  const runtime = parseRuntimeId(identifier)
  return runtime?.system === 'iOS' ? runtime.version : null
}

/** Compares versions for sorting, newest first. Missing parts count as 0, so 18 equals 18.0. */
export function compareVersionsNewestFirst(a: readonly number[], b: readonly number[]): number {
  const longer = a.length > b.length ? a : b
  const differences = longer.map((_, index) => (b[index] ?? 0) - (a[index] ?? 0))
  return differences.find((difference) => difference !== 0) ?? 0
}

/** Returns a simulator's label for device pickers, such as "iPhone 15 Pro · iOS 17.2". */
export const formatSimulatorName = (name: string, version: string): string => `${name} · iOS ${version}`
