/** Joins hard-wrapped lines into paragraphs. Keeps blank lines, and starts each list item on a new line. */
export function joinWrappedLines(text: string): string {
  return text.trim().replace(/(?<!\n)\n *(?! *(?:- |\d+\. |\n))/g, ' ')
}
