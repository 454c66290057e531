import type { IncomingMessage, ServerResponse } from 'node:http'
import { setTimeout as wait } from 'node:timers/promises'
import { parseUrl } from '#shared/parse-url'
import type { Fault, FaultSimulator, RecordedRequest } from './faults'
import { HttpError } from './http-error'
import { renderPlainPage } from './pages/plain-pages'
import { findRoute, parseBody, type Route, RouteResponse } from './router'
import type { Service } from './service'

const MAX_BODY_BYTES = 30_000_000

interface Context {
  service: Service
  faults: FaultSimulator
  routes: Route[]
}

/** Handles a request, or simulates the fault that a test has requested for it. */
export async function serve(request: IncomingMessage, response: ServerResponse, context: Context): Promise<void> {
  const { service, faults } = context
  const url = parseUrl(request.url ?? '', service.origin)
  if (!url) return void request.socket.destroy()
  const method = request.method ?? 'GET'
  const record: RecordedRequest = { method, path: url.pathname, query: url.search, at: service.now(), status: null }
  const fault = faults.meet(record)
  try {
    if (fault?.delayMs && !fault.afterWork) await wait(fault.delayMs)
    if (fault?.act === 'drop') return void request.socket.destroy()
    const body = await readBody(request)
    const isPage = !url.pathname.startsWith('/api/') && request.headers.accept?.includes('text/html')
    let reply = createFaultResponse(fault)
    // If the response is simulated, the request is only processed if the fault has `afterWork`.
    if (!reply || fault?.afterWork) {
      const respondWith = isPage ? respondWithErrorPage : respondWithError
      const actualReply = await runRoute(context, request, url, body).catch(respondWith)
      reply ??= actualReply
    }
    if (fault?.delayMs && fault.afterWork) await wait(fault.delayMs)
    if (fault?.act === 'drop-answer') return void request.socket.destroy()
    record.status = reply.options.status ?? 200
    send(response, reply, { act: fault?.act, withBody: method !== 'HEAD' })
  } catch (error) {
    // The client disconnected before its request was complete.
    if (!request.complete) return void request.socket.destroy()
    console.error(`${method} ${url.pathname}`, error)
    record.status = 500
    send(response, createErrorResponse(new HttpError(500, 'Something went wrong at Tessaly.', 'INTERNAL')))
  }
}

async function runRoute({ service, routes }: Context, request: IncomingMessage, url: URL, body: Buffer | null) {
  const method = request.method ?? 'GET'
  if (!body) throw new HttpError(413, 'That is too large to send.', 'TOO_LARGE')
  const match = findRoute(routes, method, url.pathname)
  if (match === 'other-method') throw new HttpError(405, `${method} is not possible here.`, 'METHOD_NOT_ALLOWED')
  if (!match) throw new HttpError(404, 'There is nothing at this address.')
  const requireAccount = () => service.accounts.accountOf(request.headers.authorization)
  if (url.pathname.startsWith('/api/') && !match.route.open) requireAccount()
  const value = await match.route.run({
    method,
    path: url.pathname,
    params: match.params,
    query: url.searchParams,
    headers: request.headers,
    body,
    json: parseBody(body, request.headers['content-type']),
    // Open routes and web pages also work without a sign-in, as long as they don't read the account.
    get account() {
      return requireAccount()
    },
  })
  if (value instanceof RouteResponse) return value
  return new RouteResponse(Array.isArray(value) ? value : { success: true, ...(value as object | undefined) })
}

function respondWithError(error: unknown): RouteResponse {
  if (error instanceof HttpError) return createErrorResponse(error)
  throw error
}

/** Returns the error as a web page, for merchants who use a browser. */
function respondWithErrorPage(error: unknown): RouteResponse {
  if (!(error instanceof HttpError)) throw error
  const { message, status } = error
  return renderPlainPage([message, 'Go back in your browser to try again.'], { status })
}

function createErrorResponse({ status, message, code, more }: HttpError): RouteResponse {
  return new RouteResponse({ success: false, error: message, ...(code && { code }), ...more }, { status })
}

function createFaultResponse(fault: Fault | null): RouteResponse | null {
  if (fault?.act === 'html') {
    const html = '<!doctype html><title>Just a moment…</title><h1>Checking your browser</h1>'
    return new RouteResponse(html, { status: fault.status ?? 200, type: 'text/html; charset=utf-8' })
  }
  if (fault?.act === 'text') return new RouteResponse(fault.text ?? '', { status: fault.status })
  if (fault?.act !== 'status') return null
  const status = fault.status ?? 500
  return createErrorResponse(
    new HttpError(status, fault.message ?? ERROR_MESSAGES[status] ?? 'Something went wrong at Tessaly.', fault.code),
  )
}

const ERROR_MESSAGES: Record<number, string> = {
  401: 'Sign in to go on.',
  413: 'That file is too large.',
  429: 'Too many requests.',
}

/** Reads the request body; null if it exceeds the size limit. */
async function readBody(request: IncomingMessage): Promise<Buffer | null> {
  const parts: Buffer[] = []
  let bytes = 0
  // Reads the whole request even beyond the limit: leaving the loop would close the connection before the response.
  for await (const part of request as AsyncIterable<Buffer>) {
    bytes += part.length
    if (bytes <= MAX_BODY_BYTES) parts.push(part)
  }
  return bytes > MAX_BODY_BYTES ? null : Buffer.concat(parts)
}

interface SendOptions {
  /** The simulated fault. Only `cut-answer` and `half-answer` change how the response is sent. */
  act?: Fault['act']
  withBody?: boolean
}

function send(response: ServerResponse, { body, options }: RouteResponse, { act, withBody = true }: SendOptions = {}) {
  const isRaw = typeof body === 'string' || body instanceof Uint8Array
  const content = Buffer.from(isRaw ? (body as string) : JSON.stringify(body))
  const firstHalf = content.subarray(0, Math.ceil(content.length / 2))
  const sentContent = act === 'half-answer' ? firstHalf : content
  response.writeHead(options.status ?? 200, {
    'Content-Type': options.type ?? 'application/json; charset=utf-8',
    'Content-Length': sentContent.length,
    'Cache-Control': 'no-store',
    ...options.headers,
  })
  if (act === 'cut-answer') response.write(firstHalf, () => response.socket?.destroy())
  else response.end(withBody ? sentContent : undefined)
}
