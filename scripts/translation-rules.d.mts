export const CODES: string[]
export function fixedText(code: string, text: string): string | undefined
export function entryFaults(code: string, text: string, value: unknown): string[]
