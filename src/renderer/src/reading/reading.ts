import { notifyManager, QueryClient, useQuery } from '@tanstack/react-query'
import { useEffect } from 'react'

/** The state of a reading. `value` is the last one that was loaded; `error` says why the latest attempt failed. */
export type ReadingState<Value> =
  | { kind: 'loading'; value: null; error: null }
  | { kind: 'failed'; value: null; error: string }
  | { kind: 'ready'; value: Value; error: string | null }

/** A cached query to the service or the core, by the id of a store, app or build. All components share its value. */
export interface Reading<Value> {
  /** The cached value while it is fresh, else a new one. Rejects when loading fails and there was never a value. */
  read: (id: string, options?: { fresh?: boolean }) => Promise<Value>
  /** The last loaded value, whatever its age; null before there is one. */
  known: (id: string) => Value | null
  /**
   * Call after a change: reloads the value wherever it is shown, and drops requests in flight. Resolves when the new
   * value is there.
   */
  refresh: (id: string | null | undefined) => Promise<void>
  /** For a change whose response is the new value. A function gets the last value. */
  put: (id: string, value: Value | ((known: Value | null) => Value)) => void
  /** For a change to a part of the value: shows it at once, then reloads the whole value. */
  change: (id: string, withChange: (value: Value) => Value) => Promise<void>
  queryOf: (id: string | null) => {
    queryKey: [number, string | null]
    queryFn: () => Promise<Settled<Value>>
    staleTime: (query: { state: { data: Settled<Value> | undefined } }) => number
    gcTime?: number
  }
}

interface CacheOptions {
  /** How long a value is used without loading it again. By default each component that mounts reloads it. */
  freshMs?: number
  /** Drops the value when it is reloaded or its page is closed: for figures that would be wrong if they were old. */
  forgets?: boolean
}

interface ReadingOptions<Value> {
  /** Another number reloads the value. */
  refreshKey?: number
  /** Polling interval while the component is mounted. A function can choose it by the state; null stops polling. */
  everyMs?: number | ((known: ReadingState<Value>) => number | null)
  /** Shows the cached value without loading anything. */
  paused?: boolean
  /**
   * Whether to reload when the window gets the focus again: the merchant may have fixed in the browser what was refused
   * or missing. A value that is null or failed to load is always reloaded.
   */
  onReturn?: (known: ReadingState<Value>) => boolean
}

/** Thrown by a `load` that got only a part of its value. That part is shown, and reloaded like a failed one. */
export class PartialValueError<Value> extends Error {
  constructor(
    readonly value: Value,
    reason: string,
  ) {
    super(reason)
  }
}

/** The id for data that each merchant has one of, such as the list of stores. */
export const SINGLETON_ID = 'own'

type Settled<Value> = Exclude<ReadingState<Value>, { kind: 'loading' }>

const LOADING = { kind: 'loading', value: null, error: null } as const

// Components get a result at once, not a task later.
notifyManager.setScheduler(queueMicrotask)

const client = new QueryClient({
  defaultOptions: {
    queries: {
      // The core also answers offline, and retries by itself where that makes sense.
      networkMode: 'always',
      retry: false,
      refetchOnReconnect: true,
      refetchOnWindowFocus: false,
      refetchIntervalInBackground: true,
      gcTime: Number.POSITIVE_INFINITY,
    },
  },
})

/** Long enough for a page that is still mounting to use the value. */
const FORGOTTEN_AFTER_MS = 1_000

/** Queries that were sent in the current task: several refreshes after one change share a request. */
const justRequested = new Set<string>()

let readings = 0

/**
 * When `load` throws, the last value stays, and the next component that needs it loads again. `load` also gets that
 * value, to fill in parts that are missing this time.
 */
export function createReading<Value>(
  load: (id: string, before: Value | null) => Promise<Value>,
  { freshMs = 0, forgets = false }: CacheOptions = {},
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
    if (justRequested.size === 0) queueMicrotask(() => justRequested.clear())
    justRequested.add(`${queryKey}`)
    try {
      return { kind: 'ready', value: await load(id, known(id)), error: null }
    } catch (reason) {
      const error = reason instanceof Error ? reason.message : String(reason)
      if (reason instanceof PartialValueError) return { kind: 'ready', value: reason.value, error }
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
      if (!justRequested.has(`${queryKey}`)) {
        if (forgets) return client.resetQueries({ queryKey, exact: true })
        // No component is left waiting: those that show the value reload it below.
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

/** The state of a reading for the id: loaded on mount, then kept up to date as the options say. */
export function useReading<Value>(
  reading: Reading<Value>,
  id: string | null,
  { refreshKey = 0, everyMs, paused = false, onReturn }: ReadingOptions<Value> = {},
): ReadingState<Value> {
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
    // Every component that shows the value gets the focus event; they share one request.
    const askAgain = () =>
      client.invalidateQueries({ queryKey: reading.queryOf(id).queryKey, exact: true }, { cancelRefetch: false })
    window.addEventListener('focus', askAgain)
    return () => window.removeEventListener('focus', askAgain)
  }, [reading, id, asksOnReturn])
  return known
}

/** Reloads everything on screen that failed to load: what stopped one request has stopped the others. */
export function reloadFailedReadings(): Promise<void> {
  return client.invalidateQueries(
    { type: 'active', predicate: ({ state }) => Boolean((state.data as Settled<unknown> | undefined)?.error) },
    { cancelRefetch: false },
  )
}

/** Drops all cached values: they belong to the merchant who was signed in. */
export function forgetReadings(): void {
  client.clear()
}
