/** What a simulator runs, read from the identifier of its runtime: `…SimRuntime.iOS-17-0-1` is iOS 17.0.1. */
export function readRuntime(identifier: string): { system: string; version: number[] } | null {
  const [, system, version] = /([a-z]+)-(\d+(?:-\d+)*)$/i.exec(identifier) ?? []
  return system && version ? { system, version: version.split('-').map(Number) } : null
}

/** The version of iOS in a runtime's identifier; null when it is another system's. */
export function iosVersion(identifier: string): number[] | null {
  const runtime = readRuntime(identifier)
  return runtime?.system === 'iOS' ? runtime.version : null
}

/** Sorts the newer one first; 18 is as new as 18.0. */
export function newerFirst(a: readonly number[], b: readonly number[]): number {
  const at = [...a, ...b].findIndex((_, at) => (a[at] ?? 0) !== (b[at] ?? 0))
  return at < 0 ? 0 : (b[at] ?? 0) - (a[at] ?? 0)
}

/** A simulator as the pickers name it. */
export const withSystem = (name: string, version: string): string => `${name} · iOS ${version}`
