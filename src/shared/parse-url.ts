/**
 * Parses a URL; returns null if it is invalid. Don't use `URL.canParse` instead: after many calls, Node.js 20 rejects
 * every URL with an umlaut.
 */
export function parseUrl(url: string, base?: string): URL | null {
  try {
    return new URL(url, base)
  } catch {
    return null
  }
}

/** Adds `https://` to a web address, such as "shop.example", unless the address already has a scheme. */
export const withScheme = (address: string): string => (/^https?:\/\//i.test(address) ? address : `https://${address}`)

/** Whether the text is only a host name, without a scheme, port or path. */
export const isHostName = (text: string): boolean => !/[\s/\\:?#@]/.test(text) && parseUrl(`https://${text}`) !== null

/** Returns the decoded file name at the end of a URL, or an empty string if there is none. */
export function getUrlFileName(url: string): string {
  const [path = ''] = url.split(/[?#]/)
  const name = path.slice(path.lastIndexOf('/') + 1)
  try {
    return decodeURIComponent(name)
  } catch {
    return name // The name contains a "%" that can't be decoded.
  }
}
