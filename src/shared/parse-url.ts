/**
 * An address in its parts; null when it is none. `URL.canParse` is of no use for this: once it has been called often,
 * Node.js 20 refuses every address with an umlaut.
 */
export function parseUrl(address: string, base?: string): URL | null {
  try {
    return new URL(address, base)
  } catch {
    return null
  }
}

/** Whether the text is the name of a server and nothing more: no scheme, port or path. */
export const isHostName = (text: string): boolean => !/[\s/\\:?#@]/.test(text) && parseUrl(`https://${text}`) !== null

/** The name of the file at an address, as people write it; empty where the address ends without one. */
export function fileNameOf(address: string): string {
  const [path = ''] = address.split(/[?#]/)
  const name = path.slice(path.lastIndexOf('/') + 1)
  try {
    return decodeURIComponent(name)
  } catch {
    return name // There is a stray "%" in it.
  }
}
