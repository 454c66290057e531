import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { setTimeout as wait } from 'node:timers/promises'
import { readSettings, type Settings } from '../../src/shared/settings'
import { createMisbehaviour, type Misbehaviour, type RequestFilter, type SeenRequest } from './misbehaviour'
import { Refusal } from './refusal'
import type { JobKind } from './releases/stages'
import { findRoute, parseBody, Reply, type Route } from './router'
import { accountRoutes } from './routes/account'
import { appRoutes } from './routes/apps'
import { buildRoutes } from './routes/builds'
import { catalogueRoutes } from './routes/catalogue'
import { controlRoutes } from './routes/control'
import { designRoutes } from './routes/design'
import { mediaRoutes } from './routes/media'
import { notificationRoutes } from './routes/notifications'
import { previewRoutes } from './routes/preview'
import { storeAppRoutes } from './routes/store-app'
import { storeSettingsRoutes } from './routes/store-settings'
import { storeSetupRoutes } from './routes/store-setup'
import { storeRoutes } from './routes/stores'
import { submissionRoutes } from './routes/submissions'
import { supportRoutes } from './routes/support'
import { testingRoutes } from './routes/testing'
import { updateSiteRoutes } from './routes/update-site'
import { updateRoutes } from './routes/updates'
import { webSiteRoutes } from './routes/web-site'
import { createService, type Service } from './service'

export interface DemoOptions {
  /** 0 takes any free port; a taken port gives way to any free one. */
  port: number
  stateFolder: string
  now?: () => number
}

export interface DemoService {
  /** The address of the service's web site; the API lies below `/api`. */
  url: string
  /** The settings that make the application talk to it. */
  environment: Partial<Settings>
  misbehave(wish: Misbehaviour): void
  behave(): void
  requests(filter?: RequestFilter): SeenRequest[]
  /** Somebody else opens the Designer of a store in a browser, or closes it. */
  holdDesigner(storeId: string, name: string | null): void
  /** The next build, submission or update ends with this failure. */
  failNext(kind: JobKind, failure: string): void
  stop(): Promise<void>
}

const MAX_BODY_BYTES = 30_000_000

/** Everything hosted that the application talks to, on this computer only. */
export async function startDemoService({ port, stateFolder, now = Date.now }: DemoOptions): Promise<DemoService> {
  const server = createServer()
  await listen(server, port).catch((error) => {
    if (error.code !== 'EADDRINUSE') throw error
    return listen(server, 0)
  })
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  const service = createService(url, stateFolder, now)
  const faults = createMisbehaviour()
  const routes = [
    ...accountRoutes(service),
    ...storeRoutes(service),
    ...designRoutes(service),
    ...catalogueRoutes(service),
    ...mediaRoutes(service),
    ...appRoutes(service),
    ...buildRoutes(service),
    ...submissionRoutes(service),
    ...updateRoutes(service),
    ...testingRoutes(service),
    ...storeSetupRoutes(service),
    ...storeSettingsRoutes(service),
    ...notificationRoutes(service),
    ...supportRoutes(service),
    ...previewRoutes(service),
    ...storeAppRoutes(),
    ...updateSiteRoutes(service),
    ...webSiteRoutes(service),
    ...controlRoutes(faults, service),
  ]
  server.on('request', (request, response) => void serve(request, response, { service, faults, routes }))

  return {
    url,
    environment: environmentOf(url),
    misbehave: faults.misbehave,
    behave: faults.behave,
    requests: faults.requests,
    holdDesigner: service.holdDesigner,
    failNext: service.releases.failNext,
    stop: () =>
      new Promise((resolve) => {
        server.close(() => resolve())
        server.closeAllConnections()
      }),
  }
}

/** Every address whose usual value is the demo's follows it to the port that it got. */
function environmentOf(url: string): Partial<Settings> {
  const usual = readSettings({})
  const usualUrl = usual.TSL_WEB_URL
  const ours = Object.entries(usual).filter(([, value]) => value.startsWith(usualUrl))
  return Object.fromEntries(ours.map(([name, value]) => [name, value.replace(usualUrl, url)]))
}

function listen(server: ReturnType<typeof createServer>, port: number): Promise<void> {
  return new Promise((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, '127.0.0.1', () => {
      server.off('error', reject)
      resolve()
    })
  })
}

interface Serving {
  service: Service
  faults: ReturnType<typeof createMisbehaviour>
  routes: Route[]
}

async function serve(request: IncomingMessage, response: ServerResponse, { service, faults, routes }: Serving) {
  const url = new URL(request.url ?? '/', service.origin)
  const method = request.method ?? 'GET'
  const seen: SeenRequest = { method, path: url.pathname, query: url.search, at: service.now(), status: null }
  const fault = faults.meet(seen)
  try {
    if (fault?.delayMs) await wait(fault.delayMs)
    if (fault?.act === 'drop') return request.socket.destroy()
    const body = await readBody(request)
    const reply = wrongReply(fault) ?? (await answer({ service, routes }, request, url, body).catch(refusalReply))
    if (fault?.act === 'drop-answer') return request.socket.destroy()
    seen.status = reply.options.status ?? 200
    send(response, reply, { cut: fault?.act === 'cut-answer', withBody: method !== 'HEAD' })
  } catch (error) {
    // The other side went away in the middle of its request.
    if (!request.complete) return request.socket.destroy()
    console.error(`${method} ${url.pathname}`, error)
    seen.status = 500
    send(response, refused(new Refusal(500, 'Something went wrong at Tessaly.', 'INTERNAL')))
  }
}

async function answer(
  { service, routes }: Omit<Serving, 'faults'>,
  request: IncomingMessage,
  url: URL,
  body: Buffer | null,
) {
  const method = request.method ?? 'GET'
  const signedIn = () => service.accounts.accountOf(request.headers.authorization)
  if (!body) throw new Refusal(413, 'That is too large to send.', 'TOO_LARGE')
  const found = findRoute(routes, method, url.pathname)
  if (found === 'other-method') throw new Refusal(405, `${method} is not possible here.`, 'METHOD_NOT_ALLOWED')
  if (!found) throw new Refusal(404, 'There is nothing at this address.')
  if (url.pathname.startsWith('/api/') && !found.route.open) signedIn()
  const value = await found.route.run({
    method,
    path: url.pathname,
    params: found.params,
    query: url.searchParams,
    headers: request.headers,
    body,
    json: parseBody(body, request.headers['content-type']),
    get account() {
      return signedIn()
    },
  })
  if (value instanceof Reply) return value
  return new Reply(Array.isArray(value) ? value : { success: true, ...(value as object | undefined) })
}

function refusalReply(error: unknown): Reply {
  if (error instanceof Refusal) return refused(error)
  throw error
}

function refused({ status, message, code, more }: Refusal): Reply {
  return new Reply({ success: false, error: message, ...(code && { code }), ...more }, { status })
}

function wrongReply(fault: Misbehaviour | null): Reply | null {
  if (fault?.act === 'html') {
    const html = '<!doctype html><title>Just a moment…</title><h1>Checking your browser</h1>'
    return new Reply(html, { status: fault.status ?? 200, type: 'text/html; charset=utf-8' })
  }
  if (fault?.act !== 'status') return null
  const status = fault.status ?? 500
  return refused(
    new Refusal(status, fault.message ?? REFUSALS[status] ?? 'Something went wrong at Tessaly.', fault.code),
  )
}

const REFUSALS: Record<number, string> = {
  401: 'Sign in to go on.',
  413: 'That file is too large.',
  429: 'Too many requests.',
}

/** The whole body; null when it is too large to keep. */
async function readBody(request: IncomingMessage): Promise<Buffer | null> {
  const parts: Buffer[] = []
  let bytes = 0
  for await (const part of request as AsyncIterable<Buffer>) {
    bytes += part.length
    if (bytes <= MAX_BODY_BYTES) parts.push(part)
  }
  return bytes > MAX_BODY_BYTES ? null : Buffer.concat(parts)
}

function send(response: ServerResponse, { body, options }: Reply, { cut = false, withBody = true } = {}) {
  const raw = typeof body === 'string' || body instanceof Uint8Array
  const bytes = Buffer.from(raw ? (body as string) : JSON.stringify(body))
  response.writeHead(options.status ?? 200, {
    'Content-Type': options.type ?? 'application/json; charset=utf-8',
    'Content-Length': bytes.length,
    'Cache-Control': 'no-store',
    ...options.headers,
  })
  if (!cut) return response.end(withBody ? bytes : undefined)
  response.write(bytes.subarray(0, Math.ceil(bytes.length / 2)), () => response.socket?.destroy())
}
