import type { Protocol } from 'devtools-protocol'
import type { DevToolsSession } from './devtools'

interface DocumentRules {
  /** URL of the application's page, the only page that the window may show. */
  address: string
  mainFrameId: string
  guestBases: readonly string[]
}

type Header = Protocol.Fetch.HeaderEntry
/** Browsers follow redirects even if their headers forbid framing. The body of a redirect can't be read. */
const REDIRECT_STATUSES = new Set([301, 302, 303, 307, 308])
const FRAMING_RULE = /(^|[;,])\s*frame-ancestors[^;,]*/i

/**
 * Intercepts every document request. The window can't leave its own page, and guest views load even if their headers
 * forbid framing: they show the merchant's own app.
 */
export async function interceptDocuments(browser: DevToolsSession, rules: DocumentRules): Promise<void> {
  browser.on('Fetch.requestPaused', (paused) => {
    handleDocument(browser, rules, paused).catch(() => {
      // Ignore the error: the iframe was removed, or has navigated to another page.
    })
  })
  await browser.send('Fetch.enable', {
    patterns: [
      { resourceType: 'Document', requestStage: 'Request' },
      { resourceType: 'Document', requestStage: 'Response' },
    ],
  })
}

/** Handles a document request, which is intercepted twice: before it is sent, and again with its response. */
async function handleDocument(
  browser: DevToolsSession,
  { address, mainFrameId, guestBases }: DocumentRules,
  { requestId, frameId, request, responseStatusCode, responseHeaders = [] }: Protocol.Fetch.RequestPausedEvent,
): Promise<void> {
  // There is no status before the request is sent.
  const isGuestResponse = responseStatusCode !== undefined && isGuestUrl(request.url, guestBases)
  if (frameId === mainFrameId && !isSamePage(request.url, address)) {
    // Keep the window on its own page.
    await browser.send('Fetch.failRequest', { requestId, errorReason: 'Aborted' })
  } else if (isGuestResponse && isUnavailable(responseStatusCode, responseHeaders)) {
    // The window reloads a guest view after a connection error, but would keep showing an error response.
    await browser.send('Fetch.failRequest', { requestId, errorReason: 'ConnectionFailed' })
  } else if (isGuestResponse && !REDIRECT_STATUSES.has(responseStatusCode) && forbidsFraming(responseHeaders)) {
    const { body, base64Encoded } = await browser.send('Fetch.getResponseBody', { requestId })
    await browser.send('Fetch.fulfillRequest', {
      requestId,
      responseCode: responseStatusCode,
      responseHeaders: responseHeaders.flatMap(withoutFramingRule),
      body: base64Encoded ? body : Buffer.from(body).toString('base64'),
    })
  } else {
    await browser.send('Fetch.continueRequest', { requestId })
  }
}

/** Whether the response is a server error, a rate limit or empty. */
function isUnavailable(status: number, headers: Header[]): boolean {
  const isEmpty = headers.some(({ name, value }) => name.toLowerCase() === 'content-length' && value === '0')
  return status >= 500 || status === 429 || (status === 200 && isEmpty)
}

function isSamePage(url: string, address: string): boolean {
  const { origin, pathname } = new URL(url)
  return origin + pathname === address
}

/**
 * Whether the URL belongs to a guest view. Compares origins instead of string prefixes, because
 * `https://preview.example.other.net` is not below `https://preview.example`.
 */
function isGuestUrl(url: string, bases: readonly string[]): boolean {
  const { origin, pathname } = new URL(url)
  return bases.some((baseUrl) => {
    const base = new URL(baseUrl)
    const path = base.pathname.replace(/\/$/, '')
    return origin === base.origin && (pathname === path || pathname.startsWith(`${path}/`))
  })
}

function forbidsFraming(headers: Header[]): boolean {
  return headers.some(({ name, value }) => {
    const header = name.toLowerCase()
    return header === 'x-frame-options' || (header === 'content-security-policy' && FRAMING_RULE.test(value))
  })
}

/** Removes headers that forbid framing, and those for encoding and length, since the body is already decompressed. */
function withoutFramingRule(header: Header): Header[] {
  const name = header.name.toLowerCase()
  if (['x-frame-options', 'content-encoding', 'content-length', 'transfer-encoding'].includes(name)) return []
  if (name !== 'content-security-policy') return [header]
  // A header can contain several policies, each with a rule for framing.
  const policy = header.value.replace(new RegExp(FRAMING_RULE, 'gi'), '$1')
  return [{ name: header.name, value: policy }]
}
