import { escapeRegExp } from '#shared/escape-reg-exp'

/** A fault that the service simulates for the next matching requests. */
export interface Fault {
  /**
   * The kind of fault. `drop` closes the connection before the request is processed, `drop-answer` afterwards, and
   * `cut-answer` in the middle of the response. `half-answer` sends the first half of the response as if it were
   * complete. `html` responds with a web page instead of JSON, `text` with the given `text`, and `status` with an
   * error. `late` only waits for `delayMs`.
   */
  act: 'drop' | 'drop-answer' | 'cut-answer' | 'half-answer' | 'html' | 'text' | 'status' | 'late'
  /** Whether `html`, `text`, `status` and `late` take effect only after the request has been processed. */
  afterWork?: boolean
  /** HTTP method; any by default. */
  method?: string
  /** Path without the query string, where `*` matches any text. Any path of the API by default. */
  path?: string
  /** How many matching requests succeed before the fault; 0 by default. */
  after?: number
  /** How many requests are affected by the fault; 1 by default. */
  times?: number
  delayMs?: number
  /** HTTP status for `status`, `html` and `text`. */
  status?: number
  /** Response body for `text`; empty by default. */
  text?: string
  message?: string
  code?: string
}

export interface RecordedRequest {
  method: string
  path: string
  query: string
  at: number
  /** HTTP status of the response. Null while the request is being processed, and if its connection was dropped. */
  status: number | null
}

export interface RequestFilter {
  method?: string
  path?: string
}

export type FaultSimulator = ReturnType<typeof createFaultSimulator>

const MAX_RECORDED_REQUESTS = 5_000

export function createFaultSimulator() {
  let pendingFaults: (Fault & { skipsLeft: number; timesLeft: number })[] = []
  const recordedRequests: RecordedRequest[] = []

  return {
    misbehave(fault: Fault): void {
      pendingFaults.push({ ...fault, skipsLeft: fault.after ?? 0, timesLeft: fault.times ?? 1 })
    },

    behave(): void {
      pendingFaults = []
    },

    /** Records a request, and returns the fault to simulate for it; null when there is none. */
    meet(request: RecordedRequest): Fault | null {
      recordedRequests.push(request)
      if (recordedRequests.length > MAX_RECORDED_REQUESTS) recordedRequests.shift()
      const matchingFaults = pendingFaults.filter((entry) => matchesFilter(entry, request))
      const fault = matchingFaults.find(({ skipsLeft }) => skipsLeft === 0)
      for (const entry of matchingFaults) if (entry.skipsLeft > 0) entry.skipsLeft -= 1
      if (!fault) return null
      fault.timesLeft -= 1
      pendingFaults = pendingFaults.filter((entry) => entry.timesLeft > 0)
      return fault
    },

    requests(filter: RequestFilter = {}): RecordedRequest[] {
      return recordedRequests.filter((request) => matchesFilter(filter, request))
    },
  }
}

function matchesFilter(filter: RequestFilter, request: RecordedRequest): boolean {
  const path = (filter.path ?? '/api/*').split('*').map(escapeRegExp).join('.*')
  return (!filter.method || filter.method === request.method) && new RegExp(`^${path}$`).test(request.path)
}
