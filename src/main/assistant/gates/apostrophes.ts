/** Replaces curly apostrophes, which phones and macOS type, so that "don’t" matches "don't". */
export function straightenApostrophes(text: string): string {
  return text.replace(/[’‘ʼ]/g, "'")
}
