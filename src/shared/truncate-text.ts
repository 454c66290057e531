/** Removes lone surrogates, such as half an emoji: a single one makes Claude reject the whole conversation. */
export const removeLoneSurrogates = (text: string): string => text.replace(/\p{Surrogate}/gu, '')

/** Truncates a string without leaving half an emoji at its end. Also removes halves that earlier cuts have left. */
export function truncateText(text: string, maxLength: number): string {
  return removeLoneSurrogates(text.slice(0, maxLength))
}

/** Truncates a string that is too long, and ends it in "…". */
export function truncateWithEllipsis(text: string, maxLength: number): string {
  return text.length > maxLength ? `${truncateText(text, maxLength - 1).trimEnd()}…` : text
}

/** Shortens a product name. A feed can contain names of 60,000 characters, which would take half a minute to render. */
export const shortenProductName = (name: string): string => truncateWithEllipsis(name, 200)
