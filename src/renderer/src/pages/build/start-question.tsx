import { t } from '#i18n/translate'
import { Confirmation } from '#window/controls'

interface StartQuestionProps {
  /** The accessible name of the question. */
  label: string
  /** What would be built. */
  what: string
  yes: string
  isBusy: boolean
  onYes: () => void
  onNo: () => void
}

/** Asks before a build is started, since it uses up one of the builds of the merchant's plan. */
export function StartQuestion({ what, yes, ...question }: StartQuestionProps) {
  return (
    <Confirmation {...question} no={t('Not now')} yes={question.isBusy ? t('Starting…') : yes}>
      <strong>{t('This starts a real build on your Expo account.')}</strong>{' '}
      {t('{what}. It counts towards your monthly Expo builds.', { what })}
    </Confirmation>
  )
}
