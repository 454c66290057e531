export function keysIn(code: string, file: string): { keys: string[]; mistakes: string[] }
export function keysOfTable(
  code: string,
  content: { file: string; table: string; keys?: string[]; except?: string[] },
): string[]
export function catalogueMistakes(json: string, file: string): string[]
