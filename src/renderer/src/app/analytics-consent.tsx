import { useEffect, useState } from 'react'
import { t } from '#i18n/translate'
import { Dialog } from '#window/controls'

/** Asks once whether anonymous usage statistics may be sent. Only the two buttons close the question. */
export function AnalyticsConsent() {
  const [isAsking, setAsking] = useState(false)

  useEffect(() => {
    window.tessly.app.info().then(
      ({ analyticsAvailable, analyticsAsked }) => setAsking(analyticsAvailable && !analyticsAsked),
      // If this fails, the question is asked at the next start.
      () => {},
    )
  }, [])

  function answer(allowed: boolean) {
    setAsking(false)
    // If the answer can't be saved, the question is asked again at the next start.
    window.tessly.app.setAnalytics(allowed).catch(() => {})
  }

  if (!isAsking) return null
  return (
    <Dialog
      title={t('Help us improve Tessaly-AI')}
      no={t('No thanks')}
      yes={t('Allow')}
      needsAnswer
      onYes={() => answer(true)}
      onNo={() => answer(false)}
    >
      <p>
        {t(
          'May we share anonymous usage statistics, such as which screens are opened? No names, emails, store data or chats are ever included. You can change this any time in Settings, Privacy.',
        )}
      </p>
    </Dialog>
  )
}
