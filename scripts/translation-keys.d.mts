export interface Found {
  text: string
  line: number
  /** What the text is on the page, such as "Button". */
  use: string
}
export interface CoreText {
  text: string
  file: string
  /** Where a merchant meets it. */
  use: string
}
export function windowTexts(fromCore: readonly CoreText[]): {
  texts: Map<string, (Omit<Found, 'text'> & { file: string })[]>
  mistakes: string[]
}
export function tabTitles(): string[]
export function keysIn(code: string, file: string): { keys: Found[]; mistakes: string[] }
export function keysOfForms(code: string, file: string): Found[]
export function keysOfTable(
  code: string,
  content: { file: string; table: string; keys?: string[]; except?: string[] },
): Found[]
