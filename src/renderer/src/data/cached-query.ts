import { notifyManager, QueryClient, useIsFetching, useQuery } from '@tanstack/react-query'
import { useEffect } from 'react'

/** The state of a query. `value` is the last loaded value, `error` the error of the latest attempt. */
export type QueryState<Value> =
  | { kind: 'loading'; value: null; error: null }
  | { kind: 'failed'; value: null; error: string }
  | { kind: 'ready'; value: Value; error: string | null }

/** A cached query to the service or the core, keyed by store, app or build id. All components share its value. */
export interface CachedQuery<Value> {
  /** Returns the cached value while fresh, otherwise loads it. Rejects if loading fails. */
  read: (id: string) => Promise<Value>
  /** Returns the last loaded value, however old; null if there is none. */
  getCached: (id: string) => Value | null
  /**
   * Call after a change: reloads the value wherever it is shown, and ignores responses in flight. Resolves when the new
   * value has arrived.
   */
  refresh: (id: string | null | undefined) => Promise<void>
  /**
   * Sets the cached value, for example when the response to a change contains the new value. Only sends a request to
   * replace one that is in flight.
   */
  put: (id: string, value: Value) => void
  /** Optimistic update: changes the cached value at once, then reloads it. */
  change: (id: string, withChange: (value: Value) => Value) => Promise<void>
  queryOf: (id: string | null) => {
    queryKey: [number, string | null]
    queryFn: () => Promise<SettledState<Value>>
    staleTime: (query: { state: { data: SettledState<Value> | undefined } }) => number
    gcTime?: number
    refetchOnReconnect?: boolean
    structuralSharing?: boolean
    meta?: { retries: boolean }
  }
}

interface CacheOptions {
  /**
   * How long the value is used before the next component that mounts reloads it. With 0, that component shows the last
   * value until the new one has loaded. By default, the value is dropped when its page is closed, and after a failure
   * only `refresh` loads it again.
   */
  freshMs?: number
  /** Drops the value whenever it is reloaded, for figures that would be misleading if outdated. */
  dropsOnReload?: boolean
  /**
   * Drops the last value if loading fails, and caches the failure for `freshMs` in its place. By default, the value is
   * kept, and the next component that mounts retries.
   */
  dropsOnError?: boolean
  /** Whether `refresh` waits for a request in flight instead of replacing it. */
  joinsRequests?: boolean
}

interface QueryOptions<Value> {
  /** Changing this number reloads the value. */
  refreshKey?: number
  /**
   * Polling interval while the component is mounted, or a function that returns the interval for the current state, or
   * null to stop polling.
   */
  everyMs?: number | ((state: QueryState<Value>) => number | null)
  /** Returns the cached value without loading anything. */
  paused?: boolean
}

/**
 * Thrown by `load` if only part of the value could be loaded. Components get that part together with the error. It stays
 * fresh for `freshMs` like a complete value, but is reloaded together with all values that failed to load.
 */
export class PartialValueError<Value> extends Error {
  constructor(
    readonly value: Value,
    reason: string,
  ) {
    super(reason)
  }
}

/** The id for data that exists once per merchant, such as the list of stores. */
export const SINGLETON_ID = 'own'

type SettledState<Value> = Exclude<QueryState<Value>, { kind: 'loading' }> & {
  /** Whether the next component that mounts reloads the value, because the latest attempt failed. */
  isOutdated?: boolean
}

const LOADING = { kind: 'loading', value: null, error: null } as const

// Notify components in a microtask instead of a later task, so that they render results at once.
notifyManager.setScheduler(queueMicrotask)

const client = new QueryClient({
  defaultOptions: {
    queries: {
      // The core also responds offline, and retries requests itself where that makes sense.
      networkMode: 'always',
      retry: false,
      refetchOnReconnect: true,
      refetchOnWindowFocus: false,
      refetchIntervalInBackground: true,
      gcTime: Number.POSITIVE_INFINITY,
    },
  },
})

/** Keys of the queries sent in the current task. Several refreshes after one change share a request. */
const justRequestedKeys = new Set<string>()

let queryCount = 0

export function createCachedQuery<Value>(
  load: (id: string) => Promise<Value>,
  { freshMs, dropsOnReload = false, dropsOnError = false, joinsRequests = false }: CacheOptions = {},
): CachedQuery<Value> {
  queryCount += 1
  const queryNumber = queryCount

  function queryOf(id: string | null): ReturnType<CachedQuery<Value>['queryOf']> {
    const queryKey: [number, string | null] = [queryNumber, id]
    return {
      queryKey,
      queryFn: () => loadState(String(id), queryKey),
      staleTime: ({ state }) => (state.data?.isOutdated ? 0 : (freshMs ?? 0)),
      ...(freshMs === undefined && {
        gcTime: 0,
        refetchOnReconnect: false,
        // Each response is a new object, so that a form can reset itself to it.
        structuralSharing: false,
        meta: { retries: false },
      }),
    }
  }

  const getCached = (id: string) => client.getQueryData<SettledState<Value>>(queryOf(id).queryKey)?.value ?? null

  async function loadState(id: string, queryKey: [number, string | null]): Promise<SettledState<Value>> {
    if (justRequestedKeys.size === 0) queueMicrotask(() => justRequestedKeys.clear())
    justRequestedKeys.add(`${queryKey}`)
    try {
      return { kind: 'ready', value: await load(id), error: null }
    } catch (reason) {
      const error = reason instanceof Error ? reason.message : String(reason)
      if (reason instanceof PartialValueError) return { kind: 'ready', value: reason.value, error }
      if (dropsOnError || dropsOnReload) return { kind: 'failed', value: null, error }
      const last = client.getQueryData<SettledState<Value>>(queryKey)
      return { ...(last?.kind === 'ready' ? last : { kind: 'failed', value: null }), error, isOutdated: true }
    }
  }

  return {
    queryOf,
    getCached,
    async read(id) {
      const state = await client.fetchQuery(queryOf(id))
      if (state.kind === 'failed') throw new Error(state.error)
      if (state.error !== null) throw new Error(state.error)
      return state.value
    },
    async refresh(id) {
      if (!id) return
      const { queryKey } = queryOf(id)
      const reload = () => client.invalidateQueries({ queryKey, exact: true }, { cancelRefetch: false })
      // A request from the same task already gets the new value, so share it instead of cancelling it.
      if (joinsRequests || justRequestedKeys.has(`${queryKey}`)) return reload()
      // Drop the outdated value at once, instead of showing it until the new one arrives.
      if (dropsOnReload) return client.resetQueries({ queryKey, exact: true })

      // The response to an earlier request may be from before the change.
      const cachedQuery = client.getQueryCache().find({ queryKey, exact: true })
      if (cachedQuery?.isActive()) {
        // Cancels silently: `reload` sends another request for the components that show the value.
        void cachedQuery.cancel({ silent: true })
      } else if (cachedQuery?.promise) {
        // No component shows the value, but `read` may be waiting for it. Let the request finish, then mark its
        // response as outdated too.
        await cachedQuery.promise.catch(() => {})
      }
      return reload()
    },
    put(id, value) {
      const { queryKey } = queryOf(id)
      const cachedQuery = client.getQueryCache().find({ queryKey, exact: true })
      // Don't bring back a value that was dropped when its page was closed.
      if (freshMs === undefined && !cachedQuery) return
      client.setQueryData<SettledState<Value>>(queryKey, { kind: 'ready', value, error: null })
      // A response in flight may be from before this change, but may also contain newer changes by others.
      if (cachedQuery?.state.fetchStatus === 'fetching') void this.refresh(id)
    },
    change(id, withChange) {
      client.setQueryData<SettledState<Value>>(queryOf(id).queryKey, (state) =>
        state?.kind === 'ready' ? { ...state, value: withChange(state.value) } : state,
      )
      return this.refresh(id)
    },
  }
}

/** Returns the state of a query for this id. The value is loaded on mount, then updated according to the options. */
export function useCachedQuery<Value>(
  query: CachedQuery<Value>,
  id: string | null,
  { refreshKey = 0, everyMs, paused = false }: QueryOptions<Value> = {},
): QueryState<Value> {
  const { data: state = LOADING } = useQuery(
    {
      ...query.queryOf(id),
      enabled: id !== null && !paused,
      refetchInterval: ({ state }) =>
        (typeof everyMs === 'function' ? everyMs(state.data ?? LOADING) : everyMs) ?? false,
    },
    client,
  )
  useEffect(() => {
    if (refreshKey > 0) void query.refresh(id)
  }, [query, id, refreshKey])

  const retries = query.queryOf(id).meta?.retries !== false
  const reloadsOnFocus = id !== null && !paused && retries && state.error !== null
  useEffect(() => {
    if (!reloadsOnFocus) return
    // Each component that shows the value handles the event; with `cancelRefetch: false` they share one request.
    const reload = () =>
      client.invalidateQueries({ queryKey: query.queryOf(id).queryKey, exact: true }, { cancelRefetch: false })
    window.addEventListener('focus', reload)
    return () => window.removeEventListener('focus', reload)
  }, [query, id, reloadsOnFocus])
  return state
}

/** Whether a request for the value is in flight, also while the last value is shown. */
export function useIsRequesting<Value>(query: CachedQuery<Value>, id: string): boolean {
  return useIsFetching({ queryKey: query.queryOf(id).queryKey, exact: true }, client) > 0
}

/** Reloads the visible values that failed to load, except those that only `refresh` loads again. */
export function reloadFailedQueries(): Promise<void> {
  return client.invalidateQueries(
    {
      type: 'active',
      predicate: ({ state, meta }) =>
        meta?.retries !== false && Boolean((state.data as SettledState<unknown> | undefined)?.error),
    },
    { cancelRefetch: false },
  )
}

/** Clears the cache, which belongs to the merchant who was signed in. */
export function clearQueryCache(): void {
  client.clear()
}
