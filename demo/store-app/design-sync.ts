import type { DesignSource } from './address'
import type { SavedDesign, StoreService } from './service'

/** What the page tells about the design on screen. Times are in milliseconds since the epoch. */
export interface SyncState {
  rendered: string | number | null
  /** The newest save that the service told of, and when it was asked. */
  server: string | number | null
  serverAt: number
  /** A newer design is being fetched or drawn. */
  loading: boolean
  nextPollAt: number | null
}

export interface SyncOptions {
  source: DesignSource
  pollMs: number
  pollIdleMs: number
  isIdle: () => boolean
  /** Draws the design; it is on screen when this comes back. */
  show: (design: SavedDesign) => void
  onError?: (error: unknown) => void
}

export interface DesignSync {
  state(): SyncState
  /** Looks for a newer save now and draws it. A look that is under way may have come too early, so another follows. */
  check(): Promise<SyncState>
  stop(): void
}

const FIRST_RETRY_MS = 3_000

/** Keeps the design on screen up to date with the saved one. */
export function followDesign(
  service: Pick<StoreService, 'newestVersion' | 'design'>,
  { source, pollMs, pollIdleMs, isIdle, show, onError }: SyncOptions,
): DesignSync {
  const state: SyncState = { rendered: null, server: null, serverAt: 0, loading: true, nextPollAt: null }
  let timer: ReturnType<typeof setTimeout> | undefined
  let running: Promise<void> | null = null
  let queued: Promise<void> | null = null
  let stopped = false

  async function look(): Promise<void> {
    const askedAt = Date.now()
    try {
      const newest = state.rendered === null ? null : await service.newestVersion(source)
      if (newest === null || newest !== state.rendered) {
        state.loading = newest !== null || state.rendered === null
        const design = await service.design(source)
        if (stopped) return
        if (design.version !== state.rendered) show(design)
        state.rendered = design.version
        state.server = design.version
      } else state.server = newest
      state.serverAt = askedAt
      state.loading = false
    } catch (error) {
      // The design on screen stays; the next look may succeed.
      state.loading = state.rendered === null
      onError?.(error)
    }
  }

  function start(): Promise<void> {
    clearTimeout(timer)
    state.nextPollAt = null
    running = look().finally(() => {
      running = null
      if (!queued) plan()
    })
    return running
  }

  function plan(): void {
    const wait = state.rendered === null ? FIRST_RETRY_MS : nextWait()
    if (stopped || wait === 0) return
    state.nextPollAt = Date.now() + wait
    timer = setTimeout(start, wait)
  }

  function nextWait(): number {
    if (source.kind === 'snapshot') return 0
    // What customers have changes with an update at most, and each look fetches the whole design.
    return isIdle() || source.kind === 'live' ? pollIdleMs : pollMs
  }

  void start()

  return {
    state: () => ({ ...state }),
    async check() {
      queued ??= Promise.resolve(running).then(() => {
        queued = null
        return start()
      })
      await queued
      return { ...state }
    },
    stop() {
      stopped = true
      clearTimeout(timer)
    },
  }
}
