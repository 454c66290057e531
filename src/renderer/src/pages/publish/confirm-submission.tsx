import { t, tr, type UiText } from '#i18n/translate'
import { Confirmation, type MobilePlatform, Notice } from '#window/controls'
import { getAppStoreNameWithArticle } from '../../platform-names'
import styles from './confirm-submission.module.css'
import { trackLabel, versionOf } from './platform-states'
import type { SubmissionRequest } from './submit-build'

interface ConfirmSubmissionProps {
  request: SubmissionRequest
  /** The accessible name. Defaults to the title. */
  label?: string
  isSending: boolean
  /** Why the last attempt was rejected. */
  error?: UiText | null
  onYes: () => void
  onNo: () => void
}

/** Asks the merchant to confirm a submission, and explains who will get the build. */
export function ConfirmSubmission({ request, label, isSending, error, onYes, onNo }: ConfirmSubmissionProps) {
  const { platform, build, trackName } = request
  const store = getAppStoreNameWithArticle(platform)
  const version = versionOf(build)
  const title =
    trackName === null
      ? t('This sends {version} to {store}.', { version, store })
      : t('This sends {version} to {store} ({track}).', { version, store, track: trackLabel(trackName) })
  return (
    <Confirmation
      label={label ?? title}
      no={t('Cancel')}
      yes={isSending ? t('Sending…') : t('Yes, send to {store}', { store })}
      isBusy={isSending}
      onYes={onYes}
      onNo={onNo}
    >
      <p>
        <strong>{title}</strong>
      </p>
      <p>{getRecipientText(platform, trackName)}</p>
      {error && (
        <div className={styles.refusal}>
          <Notice tone="error">{tr(error)}</Notice>
        </div>
      )}
    </Confirmation>
  )
}

function getRecipientText(platform: MobilePlatform, trackName: string | null): string {
  if (platform === 'IOS') {
    return t(
      'The build uploads to App Store Connect and appears in TestFlight once Apple has processed it. You submit it for review from there, or Tessaly does when auto-review is on.',
    )
  }
  return trackName === 'production'
    ? t('Everyone with your app gets this version once Google approves it. This cannot be undone from here.')
    : t('Only testers on that track get this version.')
}
