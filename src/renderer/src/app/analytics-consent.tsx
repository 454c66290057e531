import { useEffect, useState } from 'react'
import { t } from '#i18n/translate'
import { Dialog } from '#window/controls'

/** A dialog that asks once for consent to anonymous usage statistics. Only its two buttons close it. */
export function AnalyticsConsent() {
  const [isOpen, setOpen] = useState(false)

  useEffect(() => {
    window.tessly.app.info().then(
      ({ analyticsAvailable, analyticsAsked }) => setOpen(analyticsAvailable && !analyticsAsked),
      // If this fails, the dialog appears at the next start.
      () => {},
    )
  }, [])

  function saveChoice(allowed: boolean) {
    setOpen(false)
    // If the choice can't be saved, the dialog appears again at the next start.
    window.tessly.app.setAnalytics(allowed).catch(() => {})
  }

  if (!isOpen) return null
  return (
    <Dialog
      title={t('Help us improve Tessaly-AI')}
      no={t('No thanks')}
      yes={t('Allow')}
      needsAnswer
      onYes={() => saveChoice(true)}
      onNo={() => saveChoice(false)}
    >
      <p>
        {t(
          'May we share anonymous usage statistics, such as which screens are opened? No names, emails, store data or chats are ever included. You can change this any time in Settings, Privacy.',
        )}
      </p>
    </Dialog>
  )
}
