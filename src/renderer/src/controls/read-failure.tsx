import { useLayoutEffect, useRef, useState } from 'react'
import { t, tr } from '#i18n/translate'
import { reloadFailedReadings } from '#window/reading'
import { createListeners } from '../listeners'
import { Button } from './button'
import { Notice } from './notice'
import styles from './read-failure.module.css'

interface ReadFailureProps {
  error: string
  /** A whole sentence that says what is missing, where nothing beside the failure does. */
  missing?: string
  /** Resolves when the new response is there. */
  onTryAgain: () => Promise<unknown>
}

/**
 * Shows why something could not be loaded, with a button that retries it and everything else that failed. Without a
 * connection every card of a page fails, but only the first one shows the reason.
 */
export function ReadFailure({ error, missing, onTryAgain }: ReadFailureProps) {
  const [isReading, setReading] = useState(false)
  const { place, isSaidAbove } = useSaidAbove(error)

  async function tryAgain() {
    setReading(true)
    await Promise.all([onTryAgain(), reloadFailedReadings()])
    setReading(false)
  }

  const again = (
    <Button look={isSaidAbove ? 'link' : 'plain'} size="small" busy={isReading} onClick={tryAgain}>
      {t('Try again')}
    </Button>
  )
  return (
    <div ref={place} className={styles.place}>
      {isSaidAbove ? (
        <p className={styles.repeated}>
          {missing ?? t('Not loaded yet.')}
          {again}
        </p>
      ) : (
        <Notice tone="error" action={again}>
          {missing ? `${missing} ${tr(error)}` : error}
        </Notice>
      )}
    </div>
  )
}

/** The errors on the page, by the elements that show them. */
const reasons = new Map<HTMLElement, string>()
const changes = createListeners()

function useSaidAbove(error: string) {
  const place = useRef<HTMLDivElement>(null)
  const [isSaidAbove, setSaidAbove] = useState(false)
  // Before the browser paints, so that no card visibly changes its height.
  useLayoutEffect(() => {
    const here = place.current
    if (!here) return
    reasons.set(here, error)
    const stop = changes.subscribe(() => setSaidAbove(isAbove(here, error)))
    changes.notify()
    return () => {
      stop()
      reasons.delete(here)
      changes.notify()
    }
  }, [error])
  return { place, isSaidAbove }
}

const isAbove = (here: HTMLElement, error: string) =>
  [...reasons].some(([other, reason]) => {
    return reason === error && (here.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_PRECEDING) !== 0
  })
