import { type Line, type Message, message } from '#i18n/translate'
import type { TabId } from '#shared/tabs'
import type { Platform } from '#window/controls'
import { openPlatformSetup } from '#window/release'
import { buildPage, type StoreApp } from '#window/status'
import { addresses } from '../../addresses'
import { IDENTIFIER_NEEDED } from '../../builds/identifiers'
import { deviceName } from '../../platform-names'
import { sendWindowEvent } from '../../window-events'
import type { Readiness } from './build-data'

/** Where a step can be done: on a page of this application, in a platform's setup on the Publish page, or online. */
type Place = { tab: TabId } | { platform: Platform } | { url: string }

export interface ActionLink {
  label: Message
  place: Place
}

export interface Step {
  code: string
  title: Line
  detail: Line
  way: ActionLink
  isDone: boolean
}

/** A hint about a problem that doesn't prevent a build. */
export interface BuildHint {
  text: Line
  way?: ActionLink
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
    ...IDENTIFIER_NEEDED.ANDROID,
    label: message('Open app settings'),
  },
  {
    code: 'IOS_BUNDLE_IDENTIFIER_REQUIRED',
    ...IDENTIFIER_NEEDED.IOS,
    label: message('Open app settings'),
  },
  {
    code: 'EXPO_ACCOUNT_NOT_CONNECTED',
    title: message('Connect your Expo account'),
    detail: message('Expo is the service that builds your app. Builds run on your own account.'),
    label: message('Connect Expo'),
  },
] as const

const PLACES: Partial<Record<(typeof STEPS)[number]['code'], Place>> = {
  STORE_NOT_CONNECTED: { url: storesUrl() },
  APP_NAME_REQUIRED: { tab: 'appdetails' },
  APP_ICON_REQUIRED: { tab: 'appdetails' },
  EXPO_ACCOUNT_NOT_CONNECTED: { tab: 'storesettings' },
}

/** Returns the URL of the merchant's stores on the web dashboard. */
export function storesUrl(): string {
  return `${addresses.TSL_DASHBOARD_URL}/stores`
}

/** Returns a link to the app's identifiers and keys on the web dashboard. */
export function appSettingsLink(appId: string): ActionLink {
  return { label: message('Open app settings'), place: { url: buildPage(appId) } }
}

export function appleAgreementsLink(readiness: Readiness | null): ActionLink {
  const url = readiness?.appleAgreement?.url ?? `${addresses.TSL_APP_STORE_CONNECT_URL}/business`
  return { label: message('Open Apple agreements'), place: { url } }
}

export function openActionLink({ place }: ActionLink): void {
  if ('tab' in place) sendWindowEvent('tsl-open-tab', place.tab)
  else if ('platform' in place) openPlatformSetup(place.platform)
  else void window.tessly.openExternal(place.url)
}

/** Returns all requirements for a build, with the missing ones first. */
export function stepsFrom(readiness: Readiness, appId: string): Step[] {
  const { codes, issues, appleAgreement } = readiness
  const known = STEPS.map(({ code, title, detail, label }): Step => {
    const place = PLACES[code] ?? appSettingsLink(appId).place
    return { code, title, detail, way: { label, place }, isDone: !codes?.includes(code) }
  })
  const others = issues
    .filter((_, index) => known.every(({ code }) => code !== codes?.[index]))
    .map((issue): Step => ({ code: issue, title: issue, detail: '', way: appSettingsLink(appId), isDone: false }))
  const agreement: Step = {
    code: 'APPLE_AGREEMENT',
    title: message("Accept Apple's latest agreement"),
    detail: appleAgreement?.message ?? AGREEMENT_NEEDED,
    way: appleAgreementsLink(readiness),
    isDone: false,
  }
  const steps = [...known, ...others, ...(appleAgreement ? [agreement] : [])]
  return [...steps.filter(({ isDone }) => !isDone), ...steps.filter(({ isDone }) => isDone)]
}

export const AGREEMENT_NEEDED = message(
  'Apple needs you to accept an updated agreement in App Store Connect before iPhone builds can be sent.',
)

export const noBuildsLeftText = (platform: Platform): Message =>
  message('No {device} builds left this month.', { device: deviceName(platform) })

export function buildHints({ push, sending, isSplashMissing, warnings }: Readiness, app: StoreApp): BuildHint[] {
  const notes: BuildHint[] = []
  const missingPush = push && missingPushText(push, app)
  if (missingPush) {
    notes.push({ text: missingPush, way: { label: message('Set up push'), place: appSettingsLink(app.appId).place } })
  }
  if (sending && app.ios && !sending.ios) {
    const text = message(
      'To send iPhone builds to the App Store automatically, add your App Store Connect credentials.',
    )
    notes.push({ text, way: { label: message('Add credentials'), place: { platform: 'IOS' } } })
  }
  if (sending && app.android && !sending.android) {
    const text = message('Google Play credentials are missing, so Android builds are downloaded and uploaded by you.')
    notes.push({ text, way: { label: message('Add credentials'), place: { platform: 'ANDROID' } } })
  }
  if (isSplashMissing) {
    const text = message('No splash screen yet: the app shows a plain screen while it opens.')
    notes.push({ text, way: { label: message('Add splash screen'), place: { tab: 'appdetails' } } })
  }
  return [...notes, ...warnings.map((text) => ({ text }))]
}

function missingPushText(push: { ios: boolean; android: boolean }, app: StoreApp): Message | null {
  if (!push.ios && !push.android) {
    return message(
      "Push notifications aren't set up yet. You can build without them, or set them up first to send offers to customers.",
    )
  }
  if (app.ios && !push.ios) return message("Push notifications aren't set up for iPhone yet.")
  return app.android && !push.android ? message("Push notifications aren't set up for Android yet.") : null
}
