import { parseUrl } from '#shared/parse-url'

// A web page or a file that the assistant reads could name an address of its own, so only those count that the merchant
// has written.

/** Under one of these a store may be added to their account, with our own buttons to connect it. */
const hosts = new Set<string>()

// Neither the host of an e-mail address nor the path of a longer one.
const ADDRESS = /(?<![\p{L}\p{N}@./_-])(?:https?:\/\/)?((?:[\p{L}\p{N}-]{1,63}\.)+[\p{L}\p{N}-]{2,63})/giu

/** Called for every message of the merchant, typed or tapped. */
export function noteWrittenAddresses(message: string): void {
  for (const [, written = ''] of message.matchAll(ADDRESS)) {
    const host = hostOf(written)
    if (host) hosts.add(host)
  }
}

export const isWrittenAddress = (address: string): boolean => hosts.has(hostOf(address) ?? '')

/** A store's website can send its visitors on to another address, which is then as good as the written one. */
export function noteRedirect(from: string, to: string): void {
  const host = hostOf(to)
  if (host && isWrittenAddress(from)) hosts.add(host)
}

/** Without a leading www. */
export function hostOf(address: string): string | null {
  const url = /^https?:\/\//i.test(address) ? address : `https://${address.trim()}`
  return parseUrl(url)?.hostname.replace(/^www\./, '') ?? null
}
