import type { DesignSource } from './preview-options'
import type { SavedDesign, StoreService } from './service'

/** What the page reports about the design on screen. Times are in milliseconds since the epoch. */
export interface SyncState {
  rendered: string | number | null
  /** The newest version that the service has reported, and when it was requested. */
  server: string | number | null
  serverAt: number
  /** Whether a newer design is being loaded or rendered. */
  loading: boolean
  nextPollAt: number | null
}

export interface SyncOptions {
  source: DesignSource
  pollMs: number
  pollIdleMs: number
  isIdle: () => boolean
  /** Renders the design. It is on screen when this returns. */
  show: (design: SavedDesign) => void
  onError?: (error: unknown) => void
}

export interface DesignSync {
  state(): SyncState
  /**
   * Checks for a newer design now and shows it. A check that is already running may have started too early, so another
   * one follows.
   */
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

  async function checkOnce(): Promise<void> {
    const requestedAt = Date.now()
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
      state.serverAt = requestedAt
      state.loading = false
    } catch (error) {
      // The design on screen stays; the next check may succeed.
      state.loading = state.rendered === null
      onError?.(error)
    }
  }

  function start(): Promise<void> {
    clearTimeout(timer)
    state.nextPollAt = null
    running = checkOnce().finally(() => {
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
    // The published design changes only with an update, and each check loads all of it.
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
