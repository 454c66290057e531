import { BASE } from '../service/client'
import { dataAddress, openPicture, shrinkPicture, toPng } from './pictures'

/** The largest picture that is fetched. */
const MAX_BYTES = 15_728_640
/** The longest side of a preview unless the caller names one. */
const MAX_EDGE = 512
const LEAST_EDGE = 64
const MOST_EDGE = 1_024
const TIME_LIMIT_MS = 15_000
const CACHE_SIZE = 200

/** Previews by address, the one stored first at the front. */
const previews = new Map<string, string>()

/**
 * A picture of the service's storage as a PNG data address, null on any failure: the window loads no remote pictures
 * itself.
 */
export async function previewImage(url: unknown, maxEdge = MAX_EDGE): Promise<string | null> {
  if (typeof url !== 'string' || !(isTesslyStorageUrl(url) || isLocalServiceUrl(url))) return null
  const known = previews.get(url)
  if (known) return known
  try {
    const bytes = await fetchPicture(url)
    const picture = bytes && (await openPicture(bytes))
    if (!picture) return null
    const edge = Math.min(Math.max(maxEdge, LEAST_EDGE), MOST_EDGE)
    const preview = dataAddress(await toPng(shrinkPicture(picture, edge, 'good')), 'image/png')
    previews.set(url, preview)
    const [oldest] = previews.keys()
    if (previews.size > CACHE_SIZE && oldest) previews.delete(oldest)
    return preview
  } catch {
    // The window shows "Preview unavailable" whatever went wrong.
    return null
  }
}

// The bucket's name stands in the host or begins the path.
const STORAGE_HOST = /^(tessaly[a-z0-9-]*\.)?s3(?:[.-][a-z0-9-]+)?\.amazonaws\.com$/
const STORAGE_PATH = /^\/tessaly[a-z0-9-]*\//

/** Whether an address lies in the service's own storage. */
export function isTesslyStorageUrl(address: string): boolean {
  if (!URL.canParse(address)) return false
  const { protocol, username, password, port, hostname, pathname } = new URL(address)
  if (protocol !== 'https:' || username || password || port) return false
  const host = STORAGE_HOST.exec(hostname)
  return host !== null && (host[1] !== undefined || STORAGE_PATH.test(pathname))
}

/** A service that runs on this computer, as the demo does, keeps its pictures itself. */
function isLocalServiceUrl(address: string): boolean {
  const { hostname, origin } = new URL(BASE)
  return hostname === '127.0.0.1' && URL.canParse(address) && new URL(address).origin === origin
}

/** The bytes of a picture on the web, null when it is too large or moved away; fails when it can't be reached. */
export async function fetchPicture(url: string, timeLimitMs = TIME_LIMIT_MS): Promise<Uint8Array | null> {
  // A redirect could lead anywhere, so it counts as a failure.
  const answer = await fetch(url, { redirect: 'error', signal: AbortSignal.timeout(timeLimitMs) })
  if (answer.ok) return bodyUpTo(answer, MAX_BYTES)
  await answer.body?.cancel()
  return null
}

/** The whole body of an answer from the web; null when it is larger than that. */
export async function bodyUpTo(answer: Response, maxBytes: number): Promise<Uint8Array | null> {
  if (Number(answer.headers.get('content-length')) > maxBytes) {
    await answer.body?.cancel()
    return null
  }
  const chunks: Uint8Array[] = []
  let size = 0
  for await (const chunk of answer.body ?? []) {
    size += chunk.length
    // Leaving the loop ends the download.
    if (size > maxBytes) return null
    chunks.push(chunk)
  }
  return Buffer.concat(chunks)
}
