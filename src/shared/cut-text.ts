/** The beginning of a text. An emoji that the cut would halve is left out: the agent's service refuses half of one. */
export function cutText(text: string, maxLength: number): string {
  return text.slice(0, maxLength).replace(/[\ud800-\udbff]$/, '')
}

/** A text that is too long ends in "…". */
export function shortText(text: string, maxLength: number): string {
  return text.length > maxLength ? `${cutText(text, maxLength - 1).trimEnd()}…` : text
}
