/** The system in a runtime's identifier: `…SimRuntime.iOS-17-0-1` is iOS 17.0.1. */
export function parseRuntimeId(identifier: string): { system: string; version: number[] } | null {
  const [, system, version] = /([a-z]+)-(\d+(?:-\d+)*)$/i.exec(identifier) ?? []
  return system && version ? { system, version: version.split('-').map(Number) } : null
}

/** The iOS version in a runtime's identifier; null for any other system. */
export function iosVersion(identifier: string): number[] | null {
  const runtime = parseRuntimeId(identifier)
  return runtime?.system === 'iOS' ? runtime.version : null
}

/** Sorts versions, the newest first; 18 equals 18.0. */
export function newerFirst(a: readonly number[], b: readonly number[]): number {
  const at = [...a, ...b].findIndex((_, at) => (a[at] ?? 0) !== (b[at] ?? 0))
  return at < 0 ? 0 : (b[at] ?? 0) - (a[at] ?? 0)
}

/** A simulator's name in the device pickers. */
export const nameWithVersion = (name: string, version: string): string => `${name} · iOS ${version}`
