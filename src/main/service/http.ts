import { settings } from '../base/settings'

export interface RequestOptions {
  method?: string
  body?: string | Uint8Array
  headers?: Record<string, string>
  signal?: AbortSignal
  redirect?: 'error'
}

/**
 * Time limit for a request. When the network changes, a connection can die without an error, and `fetch` would wait for
 * five minutes.
 */
export const REQUEST_TIMEOUT_MS = 60_000

/** Sends one HTTP request, without retries. Only GET requests have a time limit; callers set their own for changes. */
export async function send(path: string, options: RequestOptions = {}, token?: string): Promise<Response> {
  const { method = 'GET', body, signal } = options
  const signals = signal ? [signal] : []
  if (method === 'GET') signals.push(AbortSignal.timeout(REQUEST_TIMEOUT_MS))
  const headers = new Headers({ 'Content-Type': 'application/json' })
  if (token) headers.set('Authorization', `Bearer ${token}`)
  for (const [name, value] of Object.entries(options.headers ?? {})) headers.set(name, value)
  const response = await fetch(`${settings.TSL_API_URL}${path}`, {
    ...options,
    body: body as BodyInit,
    headers,
    signal: AbortSignal.any(signals),
  })
  updateServiceTime(response)
  return response
}

/** Start time of this process by the service's clock. This computer's clock may be wrong or change at any time. */
let serviceTimeOrigin = performance.timeOrigin

function updateServiceTime({ headers }: Response): void {
  const sentAt = Date.parse(headers.get('date') ?? '')
  if (!Number.isNaN(sentAt)) serviceTimeOrigin = sentAt - performance.now()
}

/** Returns the current time by the service's clock, rounded down to the second, to compare with its timestamps. */
export function getServiceTime(): number {
  return Math.floor((serviceTimeOrigin + performance.now()) / 1_000) * 1_000
}
