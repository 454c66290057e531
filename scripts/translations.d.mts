export function catalogueFaults(code: string, json: string, texts: string[]): string[]
