import { message, t, tr, type UiText } from '#i18n/translate'
import { Button, Notice } from '#window/controls'
import type { StoreApp } from '#window/status'
import { appConfig } from '../../app-config'
import shared from './build.module.css'
import type { BuildReadiness } from './build-data'
import styles from './failure-note.module.css'
import {
  type ActionLink,
  AGREEMENT_NEEDED_MESSAGE,
  getAppleAgreementsLink,
  getAppSettingsLink,
  getDashboardStoresUrl,
  openActionLink,
} from './steps'

export interface BuildStartError {
  code: string | null
  message: string
}

interface FailureNoteProps {
  failure: BuildStartError
  app: StoreApp
  readiness: BuildReadiness | null
  isBusy: boolean
  onRetryWithoutPush: () => void
}

/** Explains why a build was not started, and offers an action that may help. */
export function FailureNote(props: FailureNoteProps) {
  const { failure, isBusy, onRetryWithoutPush } = props
  const { text, help } = explain(props)
  return (
    <Notice tone="error">
      <p>{tr(text)}</p>
      {failure.code !== null && tr(text) !== failure.message && <p className={styles.own}>{tr(failure.message)}</p>}
      {help && (
        <div className={shared.ways}>
          {help === 'without push' && (
            <Button size="small" busy={isBusy} onClick={onRetryWithoutPush}>
              {isBusy ? t('Starting…') : t('Build without push notifications')}
            </Button>
          )}
          {typeof help === 'object' && (
            <Button size="small" disabled={isBusy} onClick={() => openActionLink(help)}>
              {tr(help.label)}
            </Button>
          )}
        </div>
      )}
    </Notice>
  )
}

interface Explanation {
  text: UiText
  help?: ActionLink | 'without push'
}

function explain({ failure, app, readiness }: Pick<FailureNoteProps, 'failure' | 'app' | 'readiness'>): Explanation {
  const settingsLink = getAppSettingsLink(app.appId)
  switch (failure.code) {
    case 'PUSH_NOT_CONFIGURED':
      return {
        text: message(
          "Push notifications aren't set up for this app. You can set them up first, or build without them for now.",
        ),
        help: 'without push',
      }
    case 'ASC_AGREEMENT_MISSING':
      return { text: AGREEMENT_NEEDED_MESSAGE, help: getAppleAgreementsLink(readiness) }
    case 'PLUGIN_NOT_INSTALLED':
      return {
        text: message(
          "The Tessaly plugin isn't installed or active on your store, so the app can't reach your products. Install it, then try again.",
        ),
        help: { label: message('Open stores'), target: { url: getDashboardStoresUrl() } },
      }
    case 'IOS_CREDENTIALS_MISSING':
      return {
        text: message('Your Apple signing credentials are missing. Add them in your app settings, then try again.'),
        help: settingsLink,
      }
    case 'IOS_CREDENTIALS_EXPIRED':
      return {
        text: message('Your Apple signing credentials have expired. Renew them in your app settings, then try again.'),
        help: settingsLink,
      }
    case 'MAINTENANCE_MODE':
      return { text: message('Builds are paused for maintenance right now. Please try again a little later.') }
    case 'BUILD_QUOTA_EXHAUSTED':
      return {
        text: message(
          "You've used all the builds on your Expo plan for this month. Wait for it to reset, or upgrade your Expo plan.",
        ),
        help: { label: message('Open Expo'), target: { url: appConfig.TSL_EXPO_URL } },
      }
    case 'EXPO_ACCOUNT_NOT_CONNECTED':
      return {
        text: message('Connect your Expo account first; builds run on your own account.'),
        help: { label: message('Connect Expo'), target: settingsLink.target },
      }
  }
  // Recognise other reasons by their text, since the service sends no known code for them.
  if (/already|in progress|running/i.test(failure.message)) {
    return {
      text: message('A build is already in progress for this app. Wait for it to finish, or cancel it below.'),
    }
  }
  if (/not ready|readiness|required|missing/i.test(failure.message))
    return { text: failure.message, help: settingsLink }
  return { text: failure.message }
}
