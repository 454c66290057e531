import { useState } from 'react'
import { t } from '../i18n/translate'
import { Button } from './button'
import { Notice } from './notice'

interface ReadFailureProps {
  error: string
  /** Settled when the new answer is there. */
  onTryAgain: () => Promise<unknown>
}

/** Says why something could not be read, with the way to read it again. */
export function ReadFailure({ error, onTryAgain }: ReadFailureProps) {
  const [isReading, setReading] = useState(false)

  async function tryAgain() {
    setReading(true)
    await onTryAgain()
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
