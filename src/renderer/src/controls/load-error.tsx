import { useLayoutEffect, useRef, useState } from 'react'
import { t } from '#i18n/translate'
import { reloadFailedQueries } from '#window/data'
import { createListenerRegistry } from '../listeners'
import { Button } from './button'
import styles from './load-error.module.css'
import { Notice } from './notice'

interface LoadErrorProps {
  error: string
  /** Reloads the data. Resolves when the new response has arrived. */
  onTryAgain: () => Promise<unknown>
}

/**
 * Shows why data could not be loaded, with a button that retries all failed requests. If several cards on a page fail
 * for the same reason, such as a missing connection, only the first card shows the reason.
 */
export function LoadError({ error, onTryAgain }: LoadErrorProps) {
  const [isLoading, setLoading] = useState(false)
  const { element, isRepeated } = useRepeatedError(error)

  async function tryAgain() {
    setLoading(true)
    await Promise.all([onTryAgain(), reloadFailedQueries()])
    setLoading(false)
  }

  const retryButton = (
    <Button variant={isRepeated ? 'link' : 'plain'} size="small" busy={isLoading} onClick={tryAgain}>
      {t('Try again')}
    </Button>
  )
  return (
    <div ref={element} className={styles.place}>
      {isRepeated ? (
        <p className={styles.repeated}>
          {t('We couldn’t load this.')}
          {retryButton}
        </p>
      ) : (
        <Notice tone="error" action={retryButton}>
          {error}
        </Notice>
      )}
    </div>
  )
}

/** The errors shown on the page, by element. */
const shownErrors = new Map<HTMLElement, string>()
const listeners = createListenerRegistry()

/** Finds out whether a card above this one shows the same error. Set the returned `element` as the card's ref. */
function useRepeatedError(error: string) {
  const element = useRef<HTMLDivElement>(null)
  const [isRepeated, setRepeated] = useState(false)
  // Runs before the browser paints, so that no card visibly changes its height.
  useLayoutEffect(() => {
    const container = element.current
    if (!container) return
    shownErrors.set(container, error)
    const unsubscribe = listeners.subscribe(() => setRepeated(isShownAbove(container, error)))
    listeners.notify()
    return () => {
      unsubscribe()
      shownErrors.delete(container)
      listeners.notify()
    }
  }, [error])
  return { element, isRepeated }
}

const isShownAbove = (container: HTMLElement, error: string) =>
  [...shownErrors].some(([other, reason]) => {
    return reason === error && (container.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_PRECEDING) !== 0
  })
