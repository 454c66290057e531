/** Phones and macOS type the curly apostrophe: "don’t" must read like "don't". */
export function straightApostrophes(text: string): string {
  return text.replace(/[’‘ʼ]/g, "'")
}
