import { Refusal } from './refusal'

/** What the service does wrong on demand, for the next requests that fit. */
export interface Misbehaviour {
  /**
   * `drop` ends the connection before anything is done, `drop-answer` after the work was done, `cut-answer` in the
   * middle of the answer; `half-answer` is the first half of it as a whole answer. `html` answers a web page in place of
   * JSON, `text` the given `text`, `status` a refusal; `late` only waits `delayMs`.
   */
  act: (typeof ACTS)[number]
  /** Whether `html`, `text`, `status` and `late` come after the work was done, in place of before it. */
  afterWork?: boolean
  /** Any method unless given. */
  method?: string
  /** The path without its query; `*` stands for any text. Any path of the API unless given. */
  path?: string
  /** How many requests that fit go well before it; none unless given. */
  after?: number
  /** How many requests it meets; 1 unless given. */
  times?: number
  delayMs?: number
  /** Of `status`, `html` and `text`. */
  status?: number
  /** Nothing unless given. */
  text?: string
  message?: string
  code?: string
}

export interface SeenRequest {
  method: string
  path: string
  query: string
  at: number
  /** Null while it runs, and when its connection was dropped. */
  status: number | null
}

export interface RequestFilter {
  method?: string
  path?: string
}

export type Faults = ReturnType<typeof createMisbehaviour>

const ACTS = ['drop', 'drop-answer', 'cut-answer', 'half-answer', 'html', 'text', 'status', 'late'] as const
const KEPT_REQUESTS = 5_000

export function createMisbehaviour() {
  let waiting: (Misbehaviour & { toSpare: number; left: number })[] = []
  const seen: SeenRequest[] = []

  return {
    misbehave(wish: Misbehaviour): void {
      if (!ACTS.includes(wish.act)) throw new Refusal(400, `Unknown act: ${String(wish.act)}`, 'BAD_REQUEST')
      waiting.push({ ...wish, toSpare: wish.after ?? 0, left: wish.times ?? 1 })
    },

    behave(): void {
      waiting = []
    },

    /** Notes a request and gives what goes wrong with it, if anything. */
    meet(request: SeenRequest): Misbehaviour | null {
      seen.push(request)
      if (seen.length > KEPT_REQUESTS) seen.shift()
      const fitting = waiting.filter((entry) => fits(entry, request))
      const wish = fitting.find(({ toSpare }) => toSpare === 0)
      for (const entry of fitting) if (entry.toSpare > 0) entry.toSpare -= 1
      if (!wish) return null
      wish.left -= 1
      waiting = waiting.filter((entry) => entry.left > 0)
      return wish
    },

    requests(filter: RequestFilter = {}): SeenRequest[] {
      return seen.filter((request) => fits(filter, request))
    },
  }
}

function fits(filter: RequestFilter, request: SeenRequest): boolean {
  const path = (filter.path ?? '/api/*').split('*').map(escaped).join('.*')
  return (!filter.method || filter.method === request.method) && new RegExp(`^${path}$`).test(request.path)
}

const escaped = (text: string) => text.replace(/[.+?^${}()|[\]\\]/g, '\\$&')
