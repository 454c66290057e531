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
