/**
 * Parses a URL; null when it is invalid. `URL.canParse` is no alternative: after many calls, Node.js 20 rejects every
 * URL with an umlaut.
 */
export function parseUrl(address: string, base?: string): URL | null {
  try {
    return new URL(address, base)
  } catch {
    return null
  }
}

/** Whether the text is a host name and nothing more: no scheme, port or path. */
export const isHostName = (text: string): boolean => !/[\s/\\:?#@]/.test(text) && parseUrl(`https://${text}`) !== null

/** The decoded file name at the end of a URL; empty when there is none. */
export function fileNameOf(address: string): string {
  const [path = ''] = address.split(/[?#]/)
  const name = path.slice(path.lastIndexOf('/') + 1)
  try {
    return decodeURIComponent(name)
  } catch {
    return name // The name contains a stray "%".
  }
}
