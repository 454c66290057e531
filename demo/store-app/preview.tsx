import { useEffect, useMemo, useState } from 'react'
import { flushSync } from 'react-dom'
import { StoreApp } from './app'
import { type DesignSync, startDesignSync } from './design-sync'
import { exposeDesignSync } from './page-hooks'
import { ErrorBoundary } from './parts/error-boundary'
import css from './preview.module.css'
import type { PreviewOptions } from './preview-options'
import { createStoreService, type SavedDesign, ServiceError } from './service'

const RETRY_MS = 3_000
const STORE_RELOAD_MS = 20_000
/** The page polls less often after this time without a tap or a new design. */
const IDLE_AFTER_MS = 60_000

/** Loads the store and its design, and keeps the design up to date. */
export function Preview({ options }: { options: PreviewOptions }) {
  const service = useMemo(() => createStoreService(options.storeId), [options.storeId])
  // Reloads the store's data only for customers, who should see within a minute that the shop has closed or reopened.
  const facts = useLoaded(
    service.facts,
    options.design.kind === 'live' && options.pollMs > 0 ? STORE_RELOAD_MS : undefined,
  )
  const goods = useLoaded(service.goods)
  const [design, setDesign] = useState<SavedDesign | null>(null)
  const [error, setError] = useState<unknown>(null)

  useEffect(() => {
    const activity = watchActivity()
    const sync: DesignSync = startDesignSync(service, {
      source: options.design,
      pollMs: options.pollMs,
      pollIdleMs: options.pollIdleMs,
      isIdle: activity.isIdle,
      onError: setError,
      show(next) {
        activity.note()
        // Renders the design before `show` returns: the sync then reports it as rendered.
        flushSync(() => {
          setError(null)
          setDesign(next)
        })
      },
    })
    exposeDesignSync(sync)
    return () => {
      sync.stop()
      activity.stop()
    }
  }, [service, options])

  if (!design || !facts.value) {
    const loadingError = facts.error ?? error
    // Renders nothing while loading: `index.html` shows a loading message.
    return loadingError ? <LoadingError error={loadingError} /> : null
  }
  return (
    <ErrorBoundary resetKey={design} name="The design" fallback={<BrokenDesign />}>
      <StoreApp options={options} service={service} facts={facts.value} goods={goods.value} theme={design.theme} />
    </ErrorBoundary>
  )
}

/** Shown when the design can't be rendered. The assistant's page checks look for this heading. */
const BrokenDesign = () => (
  <main className={css.screen} role="alert">
    <h1>Something went wrong</h1>
    <p>This design cannot be drawn. The next save gets another try.</p>
  </main>
)

function LoadingError({ error }: { error: unknown }) {
  const isGone = isNotFoundError(error)
  return (
    <main className={css.screen} role="alert">
      <h1>{isGone ? 'There is nothing to show' : 'The store cannot be reached'}</h1>
      <p>
        {isGone
          ? error.message
          : 'Please check the connection. The preview goes on by itself as soon as the store answers.'}
      </p>
      <button type="button" onClick={() => location.reload()}>
        Try again
      </button>
    </main>
  )
}

/**
 * Loads a value, with retries until the service responds; a 404 is final. With `reloadMs`, reloads it at that interval.
 */
function useLoaded<T>(request: () => Promise<T>, reloadMs?: number): { value: T | null; error: unknown } {
  const [state, setState] = useState<{ value: T | null; error: unknown }>({ value: null, error: null })
  useEffect(() => {
    let isCurrent = true
    let timer: ReturnType<typeof setTimeout>
    const load = () =>
      request().then(
        (value) => {
          if (!isCurrent) return
          setState((previous) => {
            const isUnchanged = !previous.error && isDeepEqual(previous.value, value)
            // The same object prevents another render of the whole app.
            return isUnchanged ? previous : { value, error: null }
          })
          if (reloadMs) timer = setTimeout(load, reloadMs)
        },
        (error: unknown) => {
          if (!isCurrent) return
          setState(({ value }) => ({ value, error }))
          if (!isNotFoundError(error)) timer = setTimeout(load, RETRY_MS)
        },
      )
    load()
    return () => {
      isCurrent = false
      clearTimeout(timer)
    }
  }, [request, reloadMs])
  return state
}

function watchActivity() {
  let lastActivityAt = Date.now()
  const note = () => {
    lastActivityAt = Date.now()
  }
  const events = ['pointerdown', 'keydown', 'wheel'] as const
  for (const event of events) window.addEventListener(event, note, { passive: true })
  return {
    note,
    isIdle: () => Date.now() - lastActivityAt > IDLE_AFTER_MS,
    stop: () => {
      for (const event of events) window.removeEventListener(event, note)
    },
  }
}

const isNotFoundError = (error: unknown): error is ServiceError => error instanceof ServiceError && error.status === 404

const isDeepEqual = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b)
