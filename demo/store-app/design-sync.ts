import type { DesignSource } from './preview-options'
import type { SavedDesign, StoreService } from './service'

/** The sync status that the page reports to the desktop application. Times are in milliseconds since the epoch. */
export interface DesignSyncState {
  rendered: string | number | null
  /** The newest version on the server, and when it was requested. */
  server: string | number | null
  serverAt: number
  /** Whether a newer design is being loaded or rendered. */
  loading: boolean
  nextPollAt: number | null
}

export interface DesignSyncOptions {
  source: DesignSource
  pollMs: number
  pollIdleMs: number
  isIdle: () => boolean
  /** Has to render the design synchronously. */
  show: (design: SavedDesign) => void
  onError?: (error: unknown) => void
}

export interface DesignSync {
  state(): DesignSyncState
  /**
   * Loads and renders the design if there is a newer version. If a check is already running, another one follows, since
   * the running check may have started before the latest save.
   */
  check(): Promise<DesignSyncState>
  stop(): void
}

const FIRST_RETRY_MS = 3_000

/** Polls for newer versions of the saved design and renders them. */
export function startDesignSync(
  service: Pick<StoreService, 'newestVersion' | 'design'>,
  { source, pollMs, pollIdleMs, isIdle, show, onError }: DesignSyncOptions,
): DesignSync {
  const state: DesignSyncState = { rendered: null, server: null, serverAt: 0, loading: true, nextPollAt: null }
  let timer: ReturnType<typeof setTimeout> | undefined
  let runningCheck: Promise<void> | null = null
  let queuedCheck: Promise<void> | null = null
  let isStopped = false

  async function checkOnce(): Promise<void> {
    const requestedAt = Date.now()
    try {
      const newestVersion = state.rendered === null ? null : await service.newestVersion(source)
      if (newestVersion === null || newestVersion !== state.rendered) {
        state.loading = newestVersion !== null || state.rendered === null
        const design = await service.design(source)
        if (isStopped) return
        if (design.version !== state.rendered) show(design)
        state.rendered = design.version
        state.server = design.version
      } else state.server = newestVersion
      state.serverAt = requestedAt
      state.loading = false
    } catch (error) {
      // Keep showing the current design: the next check may succeed.
      state.loading = state.rendered === null
      onError?.(error)
    }
  }

  function startCheck(): Promise<void> {
    clearTimeout(timer)
    state.nextPollAt = null
    runningCheck = checkOnce().finally(() => {
      runningCheck = null
      if (!queuedCheck) scheduleNextCheck()
    })
    return runningCheck
  }

  function scheduleNextCheck(): void {
    const waitMs = state.rendered === null ? FIRST_RETRY_MS : getPollInterval()
    if (isStopped || waitMs === 0) return
    state.nextPollAt = Date.now() + waitMs
    timer = setTimeout(startCheck, waitMs)
  }

  function getPollInterval(): number {
    if (source.kind === 'snapshot') return 0
    // Poll less often for the published design: it rarely changes, and each check loads all of it.
    return isIdle() || source.kind === 'live' ? pollIdleMs : pollMs
  }

  void startCheck()

  return {
    state: () => ({ ...state }),
    async check() {
      queuedCheck ??= Promise.resolve(runningCheck).then(() => {
        queuedCheck = null
        return startCheck()
      })
      await queuedCheck
      return { ...state }
    },
    stop() {
      isStopped = true
      clearTimeout(timer)
    },
  }
}
