import { tryParseJson } from '#shared/records'
import { settings } from '../../base/settings'

/** Enough for long release notes. Without a limit, ten megabytes of compressed data could use up the memory. */
const MAX_BYTES = 1_000_000

export const getUpdateFileUrl = (name: string): string => `${settings.TSL_UPDATE_URL}/${encodeURIComponent(name)}`

/** Downloads one of the small JSON files on the update site, bypassing caches. */
export async function fetchUpdateSiteFile(name: string, timeoutMs: number): Promise<unknown> {
  const response = await fetch(getUpdateFileUrl(name), {
    headers: { 'Cache-Control': 'no-cache' },
    signal: AbortSignal.timeout(timeoutMs),
  })
  if (!response.ok || !response.body) throw new Error(`The update site answered ${response.status}.`)
  const chunks: Uint8Array[] = []
  let size = 0
  for await (const chunk of response.body as unknown as AsyncIterable<Uint8Array>) {
    size += chunk.byteLength
    // Throwing an error in the loop also cancels the download.
    if (size > MAX_BYTES) throw new Error('The response of the update site is too large.')
    chunks.push(chunk)
  }
  return tryParseJson(Buffer.concat(chunks).toString())
}
