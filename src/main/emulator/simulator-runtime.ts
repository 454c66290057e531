/** What a simulator runs, read from the identifier of its runtime: `…SimRuntime.iOS-17-0-1` is iOS 17.0.1. */
export function readRuntime(identifier: string): { system: string; version: number[] } | null {
  const [, system, version] = /([a-z]+)-(\d+(?:-\d+)*)$/i.exec(identifier) ?? []
  return system && version ? { system, version: version.split('-').map(Number) } : null
}
