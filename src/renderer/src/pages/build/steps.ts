import { message, type TranslatableMessage, type UiText } from '#i18n/translate'
import type { TabId } from '#shared/tabs'
import { buildPage, type StoreApp } from '#window/status'
import { appConfig } from '../../app-config'
import { sendWindowEvent } from '../../window-events'
import type { BuildReadiness } from './build-data'

/** Where a step can be done: on a page of this application, or online. */
type LinkTarget = { tab: TabId } | { url: string }

export interface ActionLink {
  label: TranslatableMessage
  target: LinkTarget
}

export interface BuildRequirement {
  /** The service's code, or the text of an issue without a known code. */
  code: string
  title: UiText
  detail: UiText
  link: ActionLink
  isDone: boolean
}

/** A hint about a problem that doesn't prevent a build. */
interface BuildHint {
  text: UiText
  link?: ActionLink
}

/** Requirements for a build, in the order in which merchants complete them. */
const STEPS = [
  {
    code: 'STORE_NOT_CONNECTED',
    title: message('Connect your store'),
    detail: message('Your app needs a live connection to your shop to show products.'),
    label: message('Open stores'),
  },
  {
    code: 'APP_NAME_REQUIRED',
    title: message('Give your app a name'),
    detail: message('This is the name people see under the icon on their phone.'),
    label: message('Open App details'),
  },
  {
    code: 'APP_ICON_REQUIRED',
    title: message('Add an app icon'),
    detail: message('A square image, at least 1024 × 1024 pixels, with no transparency.'),
    label: message('Open App details'),
  },
  {
    code: 'ANDROID_PACKAGE_NAME_REQUIRED',
    title: message('Set an Android package name'),
    detail: message('A unique id like com.yourshop.app. It cannot be changed after the first release.'),
    label: message('Open app settings'),
  },
  {
    code: 'IOS_BUNDLE_IDENTIFIER_REQUIRED',
    title: message('Set an iPhone bundle identifier'),
    detail: message('The same kind of id for Apple, usually matching your Android one.'),
    label: message('Open app settings'),
  },
  {
    code: 'EXPO_ACCOUNT_NOT_CONNECTED',
    title: message('Connect your Expo account'),
    detail: message('Expo is the service that builds your app. Builds run on your own account.'),
    label: message('Connect Expo'),
  },
] as const

const STEP_TARGETS: Partial<Record<(typeof STEPS)[number]['code'], LinkTarget>> = {
  STORE_NOT_CONNECTED: { url: getDashboardStoresUrl() },
  APP_NAME_REQUIRED: { tab: 'appdetails' },
  APP_ICON_REQUIRED: { tab: 'appdetails' },
}

/** Returns the URL of the merchant's stores on the web dashboard. */
export function getDashboardStoresUrl(): string {
  return `${appConfig.TSL_DASHBOARD_URL}/stores`
}

/** Returns a link to the app's identifiers and keys on the web dashboard. */
export function getAppSettingsLink(appId: string): ActionLink {
  return { label: message('Open app settings'), target: { url: buildPage(appId) } }
}

export function getAppleAgreementsLink(readiness: BuildReadiness | null): ActionLink {
  const url = readiness?.appleAgreement?.url ?? `${appConfig.TSL_APP_STORE_CONNECT_URL}/business`
  return { label: message('Open Apple agreements'), target: { url } }
}

export function openActionLink({ target }: ActionLink): void {
  if ('tab' in target) sendWindowEvent('tsl-open-tab', target.tab)
  else void window.tessly.openExternal(target.url)
}

/**
 * Returns all requirements for a build, both open and done: the known ones in `STEPS`, followed by all other issues
 * that the service reports.
 */
export function getBuildRequirements(readiness: BuildReadiness, appId: string): BuildRequirement[] {
  const { codes, issues, appleAgreement } = readiness
  const requirements = STEPS.map(({ code, title, detail, label }): BuildRequirement => {
    const target = STEP_TARGETS[code] ?? getAppSettingsLink(appId).target
    return { code, title, detail, link: { label, target }, isDone: !codes?.includes(code) }
  })
  const otherIssues = issues.filter((_, index) => !STEPS.some(({ code }) => code === codes?.[index]))
  for (const issue of otherIssues) {
    requirements.push({ code: issue, title: issue, detail: '', link: getAppSettingsLink(appId), isDone: false })
  }
  if (appleAgreement) {
    requirements.push({
      code: 'APPLE_AGREEMENT',
      title: message("Accept Apple's latest agreement"),
      detail: appleAgreement.message ?? AGREEMENT_NEEDED_MESSAGE,
      link: getAppleAgreementsLink(readiness),
      isDone: false,
    })
  }
  return requirements
}

export const AGREEMENT_NEEDED_MESSAGE = message(
  'Apple needs you to accept an updated agreement in App Store Connect before iPhone builds can be sent.',
)

export function getBuildHints(
  { push, sending, isSplashMissing, warnings }: BuildReadiness,
  app: StoreApp,
): BuildHint[] {
  const hints: BuildHint[] = []
  const { target } = getAppSettingsLink(app.appId)
  const missingPush = push && missingPushText(push, app)
  if (missingPush) {
    hints.push({ text: missingPush, link: { label: message('Set up push'), target } })
  }
  if (sending && app.ios && !sending.ios) {
    const text = message(
      'To send iPhone builds to the App Store automatically, add your App Store Connect credentials.',
    )
    hints.push({ text, link: { label: message('Add credentials'), target } })
  }
  if (sending && app.android && !sending.android) {
    const text = message('Google Play credentials are missing, so Android builds are downloaded and uploaded by you.')
    hints.push({ text, link: { label: message('Add credentials'), target } })
  }
  if (isSplashMissing) {
    const text = message('No splash screen yet: the app shows a plain screen while it opens.')
    hints.push({ text, link: { label: message('Add splash screen'), target: { tab: 'appdetails' } } })
  }
  return [...hints, ...warnings.map((text) => ({ text }))]
}

function missingPushText(push: { ios: boolean; android: boolean }, app: StoreApp): TranslatableMessage | null {
  if (!push.ios && !push.android) {
    return message(
      "Push notifications aren't set up yet. You can build without them, or set them up first to send offers to customers.",
    )
  }
  if (app.ios && !push.ios) return message("Push notifications aren't set up for iPhone yet.")
  return app.android && !push.android ? message("Push notifications aren't set up for Android yet.") : null
}
