/**
 * Undoes the line breaks that only keep the source readable. A heading, a list item and a blank line stay on lines of
 * their own; every other line continues the one before it.
 */
export function prose(text: string): string {
  return text.trim().replace(/(?<!\n)\n *(?! *(?:- |\d+\. |\n))/g, ' ')
}
