import { useState } from 'react'
import { t } from '../i18n/translate'
import { readFailedAgain } from '../reading'
import { Button } from './button'
import { Notice } from './notice'

interface ReadFailureProps {
  error: string
  /** Settled when the new answer is there. */
  onTryAgain: () => Promise<unknown>
}

/** Says why something could not be read, with the way to read it again, and whatever else failed with it. */
export function ReadFailure({ error, onTryAgain }: ReadFailureProps) {
  const [isReading, setReading] = useState(false)

  async function tryAgain() {
    setReading(true)
    await Promise.all([onTryAgain(), readFailedAgain()])
    setReading(false)
  }

  return (
    <Notice
      tone="error"
      action={
        <Button size="small" busy={isReading} onClick={tryAgain}>
          {t('Try again')}
        </Button>
      }
    >
      {error}
    </Notice>
  )
}
