import { useState } from 'react'
import { t } from '#i18n/translate'
import { reloadFailedQueries } from '#window/data'
import { Button } from './button'
import { Notice } from './notice'

interface LoadErrorProps {
  error: string
  /** Reloads the data. Resolves when the new response has arrived. */
  onTryAgain: () => Promise<unknown>
}

/** Shows why data could not be loaded, with a button that retries all failed requests. */
export function LoadError({ error, onTryAgain }: LoadErrorProps) {
  const [isLoading, setLoading] = useState(false)

  async function tryAgain() {
    setLoading(true)
    await Promise.all([onTryAgain(), reloadFailedQueries()])
    setLoading(false)
  }

  return (
    <Notice
      tone="error"
      action={
        <Button size="small" busy={isLoading} onClick={tryAgain}>
          {t('Try again')}
        </Button>
      }
    >
      {error}
    </Notice>
  )
}
