export function unusedExports(files: ReadonlyMap<string, string>): string[]
