import { settings } from '../base/settings'

export interface RequestOptions {
  method?: string
  body?: string | Uint8Array
  headers?: Record<string, string>
  signal?: AbortSignal
  redirect?: 'error'
}

/** After a change of network a line can be dead without a word, and `fetch` would listen to it for five minutes. */
export const SILENCE_MS = 60_000

/** One HTTP request and nothing more. A read has its time limit; a change may take as long as whoever asks for it allows. */
export async function sendRequest(path: string, options: RequestOptions = {}, token?: string): Promise<Response> {
  const { method = 'GET', body, signal } = options
  const limits = [signal, method === 'GET' && AbortSignal.timeout(SILENCE_MS)].filter((limit) => !!limit)
  const headers = new Headers({ 'Content-Type': 'application/json' })
  if (token) headers.set('Authorization', `Bearer ${token}`)
  for (const [name, value] of Object.entries(options.headers ?? {})) headers.set(name, value)
  const answer = await fetch(`${settings.TSL_API_URL}${path}`, {
    ...options,
    body: body as BodyInit,
    headers,
    signal: AbortSignal.any(limits),
  })
  const sentAt = Date.parse(answer.headers.get('date') ?? '')
  if (!Number.isNaN(sentAt)) startedAt = sentAt - performance.now()
  return answer
}

/** When this process began, by the clock of the service. The one of this computer may be set anew at any moment. */
let startedAt = performance.timeOrigin

/** The service's own time, to the second below: what it says of its records can be compared with it. */
export function serviceTime(): number {
  return Math.floor((startedAt + performance.now()) / 1_000) * 1_000
}
