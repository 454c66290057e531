import { notifyManager, QueryClient, useQuery } from '@tanstack/react-query'
import { useEffect } from 'react'

/** What is known of something that is read. `value` is the last good answer; `error` says why the latest try failed. */
export type Known<Value> =
  | { kind: 'loading'; value: null; error: null }
  | { kind: 'failed'; value: null; error: string }
  | { kind: 'ready'; value: Value; error: string | null }

/** Something that the service or the core tells for an id: of a store, an app, a build. All who show it share it. */
export interface Reading<Value> {
  /** The last answer while it is fresh, else a new one; rejects with the reason when there has been no good one yet. */
  read: (id: string, options?: { fresh?: boolean }) => Promise<Value>
  /** The last good answer, whatever its age; null before there is one. */
  known: (id: string) => Value | null
  /**
   * To call after a change: whoever shows it gets a new answer, and one that was asked for before is dropped. Settled
   * when the new one is there.
   */
  refresh: (id: string | null | undefined) => Promise<void>
  /** For a change whose answer is the new value; a function makes it of what is known. */
  put: (id: string, value: Value | ((known: Value | null) => Value)) => void
  /** For a change that is a part of the value: it shows at once, and the whole is asked for anew. */
  change: (id: string, withChange: (value: Value) => Value) => Promise<void>
  queryOf: (id: string | null) => {
    queryKey: [number, string | null]
    queryFn: () => Promise<Settled<Value>>
    staleTime: (query: { state: { data: Settled<Value> | undefined } }) => number
    gcTime?: number
  }
}

interface MakingOptions {
  /** For so long an answer serves everyone who comes to show it; without that, each of them asks anew. */
  freshMs?: number
  /**
   * What is known goes as soon as it is asked for anew, and with the page that shows it: for figures that would be wrong
   * if they were old ones.
   */
  forgets?: boolean
}

interface ReadingOptions<Value> {
  /** Another number asks for a new answer. */
  refreshKey?: number
  /** Asks again and again while the component is drawn; a function may look at what is known. */
  everyMs?: number | ((known: Known<Value>) => number | null)
  /** Shows what is known and asks for nothing. */
  paused?: boolean
  /**
   * Asks again when the merchant comes back to the window, for as long as this says so: what is refused or not there yet
   * may have been mended in the browser. What is missing or could not be read is always asked for again.
   */
  onReturn?: (known: Known<Value>) => boolean
}

/** For a `load` that got a part of its answer: that is shown, and asked for again like one that failed. */
export class PartOnly<Value> extends Error {
  constructor(
    readonly value: Value,
    reason: string,
  ) {
    super(reason)
  }
}

/** The id of what the merchant has one of, such as the list of stores. */
export const OWN = 'own'

type Settled<Value> = Exclude<Known<Value>, { kind: 'loading' }>

const LOADING = { kind: 'loading', value: null, error: null } as const

// An answer is drawn at once, not a task later.
notifyManager.setScheduler(queueMicrotask)

const client = new QueryClient({
  defaultOptions: {
    queries: {
      // The core answers without the internet too, and it tries again where that makes sense.
      networkMode: 'always',
      retry: false,
      refetchOnReconnect: true,
      refetchOnWindowFocus: false,
      refetchIntervalInBackground: true,
      gcTime: Number.POSITIVE_INFINITY,
    },
  },
})

/** Long enough for a page that is being drawn to come for its answer. */
const FORGOTTEN_AFTER_MS = 1_000

/** What was asked for in the running task: several who ask for a new answer after one change share it. */
const justAsked = new Set<string>()

let readings = 0

/**
 * `load` throws when it fails: the last good value stays then, and the next who needs it asks again. It also gets that
 * value, for an answer of which a part is missing.
 */
export function createReading<Value>(
  load: (id: string, before: Value | null) => Promise<Value>,
  { freshMs = 0, forgets = false }: MakingOptions = {},
): Reading<Value> {
  readings += 1
  const reading = readings

  function queryOf(id: string | null): ReturnType<Reading<Value>['queryOf']> {
    const queryKey: [number, string | null] = [reading, id]
    return {
      queryKey,
      queryFn: () => ask(String(id), queryKey),
      staleTime: ({ state }) => (state.data?.error ? 0 : freshMs),
      ...(forgets && { gcTime: FORGOTTEN_AFTER_MS }),
    }
  }

  const known = (id: string) => client.getQueryData<Settled<Value>>(queryOf(id).queryKey)?.value ?? null

  async function ask(id: string, queryKey: [number, string | null]): Promise<Settled<Value>> {
    if (justAsked.size === 0) queueMicrotask(() => justAsked.clear())
    justAsked.add(`${queryKey}`)
    try {
      return { kind: 'ready', value: await load(id, known(id)), error: null }
    } catch (reason) {
      const error = reason instanceof Error ? reason.message : String(reason)
      if (reason instanceof PartOnly) return { kind: 'ready', value: reason.value, error }
      const last = client.getQueryData<Settled<Value>>(queryKey)
      return last?.kind === 'ready' ? { ...last, error } : { kind: 'failed', value: null, error }
    }
  }

  return {
    queryOf,
    known,
    async read(id, { fresh = false } = {}) {
      const query = queryOf(id)
      const known = await client.fetchQuery({ ...query, ...(fresh && { staleTime: 0 }) })
      if (known.kind === 'failed') throw new Error(known.error)
      return known.value
    },
    async refresh(id) {
      if (!id) return
      const { queryKey } = queryOf(id)
      if (!justAsked.has(`${queryKey}`)) {
        if (forgets) return client.resetQueries({ queryKey, exact: true })
        // Nobody waits in vain: those who show it ask anew below.
        void client.cancelQueries({ queryKey, exact: true, type: 'active' }, { silent: true, revert: false })
      }
      await client.invalidateQueries({ queryKey, exact: true }, { cancelRefetch: false })
    },
    put(id, value) {
      const { queryKey } = queryOf(id)
      void client.cancelQueries({ queryKey, exact: true })
      client.setQueryData<Settled<Value>>(queryKey, (known) => ({
        kind: 'ready',
        value: value instanceof Function ? value(known?.value ?? null) : value,
        error: null,
      }))
    },
    change(id, withChange) {
      client.setQueryData<Settled<Value>>(queryOf(id).queryKey, (known) =>
        known?.kind === 'ready' ? { ...known, value: withChange(known.value) } : known,
      )
      return this.refresh(id)
    },
  }
}

/** What is known for the id, read when the component is first drawn for it and kept as the options say. */
export function useReading<Value>(
  reading: Reading<Value>,
  id: string | null,
  { refreshKey = 0, everyMs, paused = false, onReturn }: ReadingOptions<Value> = {},
): Known<Value> {
  const { data: known = LOADING } = useQuery(
    {
      ...reading.queryOf(id),
      enabled: id !== null && !paused,
      refetchInterval: ({ state }) =>
        (typeof everyMs === 'function' ? everyMs(state.data ?? LOADING) : everyMs) ?? false,
    },
    client,
  )
  useEffect(() => {
    if (refreshKey > 0) void reading.refresh(id)
  }, [reading, id, refreshKey])

  const isMissing = known.kind !== 'loading' && (known.value === null || known.error !== null)
  const asksOnReturn = id !== null && !paused && (isMissing || (onReturn?.(known) ?? false))
  useEffect(() => {
    if (!asksOnReturn) return
    // All who show it hear of the return, and share one answer.
    const askAgain = () =>
      client.invalidateQueries({ queryKey: reading.queryOf(id).queryKey, exact: true }, { cancelRefetch: false })
    window.addEventListener('focus', askAgain)
    return () => window.removeEventListener('focus', askAgain)
  }, [reading, id, asksOnReturn])
  return known
}

/** Asks again for all that is shown and could not be read: what one of them waited for, the others did too. */
export function readFailedAgain(): Promise<void> {
  return client.invalidateQueries(
    { type: 'active', predicate: ({ state }) => Boolean((state.data as Settled<unknown> | undefined)?.error) },
    { cancelRefetch: false },
  )
}

/** Drops everything that was read: it belongs to the merchant who was signed in. */
export function forgetReadings(): void {
  client.clear()
}
