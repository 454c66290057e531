import { type Ref, useCallback, useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react'
import { t } from '#i18n/translate'
import type { GuestViewEvent } from '#shared/guest-views'
import styles from './guest-view.module.css'

/** Controls the page of a guest view. `run` resolves to null if the page is gone or the script fails. */
export interface GuestViewHandle {
  /** Runs a function in the guest's page and awaits its result. The function can only use its arguments, no closure. */
  run<Args extends unknown[]>(script: (...args: Args) => unknown, ...args: Args): Promise<unknown>
  reload(): Promise<void>
  onEvent(listener: (event: GuestViewEvent) => void): () => void
}

/** `away`: the page could not be loaded. Loading is retried until it succeeds. */
export type GuestViewState = 'opening' | 'open' | 'away'

interface GuestViewProps {
  url: string
  /** The accessible name of the iframe. */
  title: string
  /** Must be a stable function, since effects depend on it. */
  onState: (state: GuestViewState) => void
  /** Must be a stable function, such as a state setter. */
  ref?: Ref<GuestViewHandle>
}

const RETRY_MS = 3_000
let lastGuestNumber = 0

/** Shows a page of another site in an iframe. Each URL, and each retry after a failure, gets a new iframe. */
export function GuestView({ url, ...props }: GuestViewProps) {
  const [failures, setFailures] = useState({ url, count: 0 })
  if (failures.url !== url) setFailures({ url, count: 0 })
  const retry = useCallback(
    // Ignore a late failure of a previous URL.
    () => setFailures((last) => (last.url === url ? { url, count: last.count + 1 } : last)),
    [url],
  )
  return (
    <GuestFrame key={`${failures.count} ${url}`} url={url} {...props} isRetry={failures.count > 0} onFailed={retry} />
  )
}

interface GuestFrameProps extends GuestViewProps {
  /** Whether the last attempt to load the page has failed. */
  isRetry: boolean
  onFailed: () => void
}

function GuestFrame({ url, title, onState, ref, isRetry, onFailed }: GuestFrameProps) {
  const [name] = useState(() => `guest-${++lastGuestNumber}`)
  const [state, setState] = useState<'opening' | 'open' | 'failed'>('opening')
  const frame = useRef<HTMLIFrameElement>(null)
  const entryButton = useRef<HTMLButtonElement>(null)
  useImperativeHandle(ref, () => createHandle(name, onFailed), [name, onFailed])

  useEffect(
    () =>
      window.tesslyGuests.onEvent(name, (event) => {
        switch (event.type) {
          case 'failed':
            return setState('failed')
          case 'loaded':
            // Keep `failed`, since the browser's own error page is also reported as loaded.
            return setState((last) => (last === 'failed' ? last : 'open'))
          case 'shortcut': {
            // Dispatch the key in this page too, so that our shortcuts also work while the guest has the focus.
            const keyEvent = new KeyboardEvent('keydown', { ...event.key, bubbles: true, cancelable: true })
            const isUnhandled = frame.current?.dispatchEvent(keyEvent)
            if (isUnhandled && keyEvent.key === 'Escape') entryButton.current?.focus()
          }
        }
      }),
    [name],
  )

  // Runs before the browser paints, or the empty page would flash white.
  useLayoutEffect(() => {
    // During a retry, the state stays `away`, so that the error message doesn't come and go.
    const isAway = isRetry || state === 'failed'
    if (state === 'open') onState('open')
    else onState(isAway ? 'away' : 'opening')
  }, [state, isRetry, onState])

  useEffect(() => {
    if (state !== 'failed') return
    const timer = setTimeout(onFailed, RETRY_MS)
    return () => clearTimeout(timer)
  }, [state, onFailed])

  useEffect(() => {
    // This page notices a press inside the iframe only because it loses the focus. Dispatch a `mousedown`, so that open
    // menus close.
    const forwardPress = () => {
      if (document.activeElement !== frame.current) return
      frame.current?.dispatchEvent(new MouseEvent('mousedown', { bubbles: true }))
    }
    window.addEventListener('blur', forwardPress)
    return () => window.removeEventListener('blur', forwardPress)
  }, [])

  return (
    <>
      <iframe
        ref={frame}
        className={styles.frame}
        name={name}
        title={title}
        src={url}
        sandbox="allow-scripts allow-same-origin allow-forms"
        data-open={state === 'open' || undefined}
        // Not in the tab order, or people who use the keyboard would have to go through the whole app.
        tabIndex={-1}
      />
      <button ref={entryButton} type="button" className={styles.entrance} onClick={() => frame.current?.focus()}>
        <span>
          <b>{title}</b> {t('Press Enter to use the preview with your keyboard, and Escape to leave it')}
        </span>
      </button>
    </>
  )
}

function createHandle(name: string, reopen: () => void): GuestViewHandle {
  return {
    async run(script, ...args) {
      const expression = `(${script})(${args.map((arg) => JSON.stringify(arg)).join(', ')})`
      return window.tesslyGuests.run(name, expression).catch(() => null)
    },
    // Reopens the URL in a new iframe if the guest view is gone: the browser blocks the iframe when the store's app
    // navigates to another site.
    reload: () => window.tesslyGuests.reload(name).catch(reopen),
    onEvent: (listener) => window.tesslyGuests.onEvent(name, listener),
  }
}
