import { useLayoutEffect, useRef, useState } from 'react'
import { t, tr } from '../i18n/translate'
import { createListeners } from '../listeners'
import { readFailedAgain } from '../reading'
import { Button } from './button'
import { Notice } from './notice'
import styles from './read-failure.module.css'

interface ReadFailureProps {
  error: string
  /** A whole sentence that says what is missing, where nothing beside it does. */
  missing?: string
  /** Settled when the new answer is there. */
  onTryAgain: () => Promise<unknown>
}

/**
 * Says why something could not be read, with the way to read it again, and whatever else failed with it. Without a
 * connection every card of a page fails: only the first of them gives the reason.
 */
export function ReadFailure({ error, missing, onTryAgain }: ReadFailureProps) {
  const [isReading, setReading] = useState(false)
  const { place, isSaidAbove } = useSaidAbove(error)

  async function tryAgain() {
    setReading(true)
    await Promise.all([onTryAgain(), readFailedAgain()])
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

/** The reasons on the screen, and where they stand. */
const reasons = new Map<HTMLElement, string>()
const changes = createListeners()

function useSaidAbove(error: string) {
  const place = useRef<HTMLDivElement>(null)
  const [isSaidAbove, setSaidAbove] = useState(false)
  // Before the page is painted, so that no card changes its height in sight.
  useLayoutEffect(() => {
    const here = place.current
    if (!here) return
    reasons.set(here, error)
    const stop = changes.listen(() => setSaidAbove(isAbove(here, error)))
    changes.tell()
    return () => {
      stop()
      reasons.delete(here)
      changes.tell()
    }
  }, [error])
  return { place, isSaidAbove }
}

const isAbove = (here: HTMLElement, error: string) =>
  [...reasons].some(([other, reason]) => {
    return reason === error && (here.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_PRECEDING) !== 0
  })
