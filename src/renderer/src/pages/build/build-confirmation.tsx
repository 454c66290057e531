import { t } from '#i18n/translate'
import { Confirmation } from '#window/controls'

interface BuildConfirmationProps {
  /** The accessible name of the confirmation. */
  label: string
  /** The build to start, such as "Android · APK". */
  buildName: string
  yes: string
  isBusy: boolean
  onYes: () => void
  onNo: () => void
}

/** Asks for a confirmation before a build is started, since the merchant's plan has a monthly limit. */
export function BuildConfirmation({ buildName, yes, ...confirmationProps }: BuildConfirmationProps) {
  return (
    <Confirmation {...confirmationProps} no={t('Not now')} yes={confirmationProps.isBusy ? t('Starting…') : yes}>
      <strong>{t('This starts a real build on your Expo account.')}</strong>{' '}
      {t('{what}. It counts towards your monthly Expo builds.', { what: buildName })}
    </Confirmation>
  )
}
