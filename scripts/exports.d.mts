export function exportFaults(files: ReadonlyMap<string, string>): string[]
