import { useState } from 'react'
import { t } from '#i18n/translate'
import { Button } from './button'
import { Notice } from './notice'

interface LoadErrorProps {
  error: string
  /** Use `warn` if only a part of the page is missing. */
  tone?: 'warn' | 'error'
  /** Reloads the data. Resolves when the new response has arrived. */
  onTryAgain: () => Promise<unknown>
}

/** Shows why data could not be loaded, with a button to load it again. */
export function LoadError({ error, tone = 'error', onTryAgain }: LoadErrorProps) {
  const [isLoading, setLoading] = useState(false)

  async function tryAgain() {
    setLoading(true)
    await onTryAgain()
    setLoading(false)
  }

  return (
    <Notice
      tone={tone}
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
