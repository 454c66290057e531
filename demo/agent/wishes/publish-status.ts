import { isRunningBuild } from '#shared/builds'
import { type JsonRecord, listOr, recordOr, recordsIn, textOr } from '#shared/records'
import type { Reply } from './wish'

/** Turns the result of `get_publish_status` into sentences and next steps. */

type Platform = keyof typeof PLATFORMS

export const PLATFORMS = {
  ANDROID: {
    phone: 'Android',
    store: 'Google Play',
    words: /\b(androids?|google|play|samsung)\b/i,
    id: 'androidPackageName',
  },
  IOS: {
    phone: 'iPhone',
    store: 'the App Store',
    words: /\b(iphones?|ios|apple|app store|testflight)\b/i,
    id: 'iosBundleIdentifier',
  },
} as const

const ALL = Object.keys(PLATFORMS) as Platform[]

export const OPEN_BUILD = ['Open Build']
export const ADD_KEY = 'Help me add my App Store Connect key.'

export const buildOption = (platform: Platform) => `Build the ${PLATFORMS[platform].phone} app`
export const submitOption = (platform: Platform) => `Send the build to ${PLATFORMS[platform].store}`

export const platformsIn = (words: string) => ALL.filter((platform) => PLATFORMS[platform].words.test(words))
export const platformOf = ({ platform }: JsonRecord): Platform => (platform === 'IOS' ? 'IOS' : 'ANDROID')
export const appPlatforms = ({ app }: JsonRecord) => ALL.filter((platform) => recordOr(app)[PLATFORMS[platform].id])

/** Returns the app's platforms that a sentence names, or all of them if it names none. */
export function requestedPlatforms(words: string, platforms: Platform[]): Platform[] {
  const named = platformsIn(words)
  return named.length > 0 ? platforms.filter((platform) => named.includes(platform)) : platforms
}

/** Formats a build's version as "1.4.0 (12)". Tools return it as "1.4.0 12". */
export const versionLabel = ({ version }: JsonRecord) => textOr(version).replace(/ (\d+)$/, ' ($1)')
export const buildNumberOf = ({ version }: JsonRecord) => textOr(version).split(' ').at(-1)

/** Returns what is missing before a build, in the wording of the service; empty if nothing is. */
export const missingIn = ({ readiness }: JsonRecord): string => listOr(recordOr(readiness).issues).join(' ')

export const runningBuild = ({ recentBuilds }: JsonRecord, platforms = ALL) =>
  recordsIn(recentBuilds).find((build) => isRunningBuild(build.status) && platforms.includes(platformOf(build)))

export const finishedBuilds = ({ recentBuilds }: JsonRecord, platform: Platform) =>
  recordsIn(recentBuilds).filter(
    // Skips builds for manual installation, which Google Play doesn't accept.
    (build) => build.status === 'SUCCESS' && build.profile !== 'production-apk' && platformOf(build) === platform,
  )

/** Returns the latest submission that matches. An earlier one may have been rejected. */
export const latestSubmission = ({ recentSubmissions }: JsonRecord, isMeant: (sent: JsonRecord) => boolean) =>
  recordsIn(recentSubmissions).find(isMeant)

export function wasSent(status: JsonRecord, build: JsonRecord): boolean {
  const sent = latestSubmission(status, ({ buildId }) => buildId === build.id)
  return sent !== undefined && !['FAILED', 'CANCELLED', 'REJECTED'].includes(textOr(sent.status))
}

/** Formats the version of a submitted build as "1.4.0 (12)". */
export function sentVersion({ build }: JsonRecord): string {
  const { versionCode, versionName } = recordOr(build)
  return `${versionName} (${versionCode})`
}

/**
 * Describes the newest version's progress towards a store, and the version that customers have in the meantime. `next`
 * is the request for the next step.
 */
export function storeState(status: JsonRecord, platform: Platform): { text: string; next?: string } {
  const newest = describeNewestBuild(status, platform)
  const live = latestSubmission(status, (sent) => platformOf(sent) === platform && isLive(sent))
  const version = live && sentVersion(live)
  if (!version || newest.text.includes(version)) return newest
  return { ...newest, text: `${newest.text} Meanwhile version ${version} is live.` }
}

function describeNewestBuild(status: JsonRecord, platform: Platform): { text: string; next?: string } {
  const { phone, store } = PLATFORMS[platform]
  const running = runningBuild(status, [platform])
  if (running) return { text: `${phone}: version ${versionLabel(running)} is being built.` }
  const newest = recordsIn(status.recentBuilds).find((build) => platformOf(build) === platform)
  if (newest?.status === 'FAILED')
    return {
      text: `${phone}: version ${versionLabel(newest)} could not be built.`,
      next: 'Why did my last build fail?',
    }
  const [build] = finishedBuilds(status, platform)
  if (!build) return { text: `Your ${phone} app has to be built first.`, next: buildOption(platform) }
  const sent = latestSubmission(status, ({ buildId }) => buildId === build.id)
  const end = sent && SUBMISSION_RESULTS[textOr(sent.status)]
  if (sent && end) return { text: `${phone}: version ${versionLabel(build)} ${end(store, sent)}` }
  return wasSent(status, build)
    ? { text: `${phone}: version ${versionLabel(build)} is on its way to ${store}.` }
    : { text: `${phone}: version ${versionLabel(build)} can go to ${store}.`, next: submitOption(platform) }
}

const isLive = ({ status, platform, trackName }: JsonRecord) =>
  status === 'APPROVED' && (platform === 'IOS' || trackName === 'production')

export const isLiveIn = (status: JsonRecord, platform: Platform) =>
  latestSubmission(status, (sent) => platformOf(sent) === platform && isLive(sent)) !== undefined

const SUBMISSION_RESULTS: Record<string, (store: string, sent: JsonRecord) => string> = {
  SUBMITTED: (store) => `was sent to ${store}, which looks at it now.`,
  APPROVED: (store, sent) => (isLive(sent) ? `is live in ${store}.` : `is with your testers on ${store}.`),
  REJECTED: (store, { errorMessage }) => `was refused by ${store}: ${errorMessage}`,
}

export const OPEN_PUBLISH = ['Open Publish']

export const HOW_TO_TEST: Reply = {
  text: 'Once a build has reached its store, the Testing tab adds testers. For an iPhone their e-mail address is enough: Apple mails them an invitation for TestFlight, its app for trying others. For Android add their Google account in the Play Console, and send them the link to join.',
  options: ['Open Testing'],
}

const CREATE_APP_RECORD =
  'in App Store Connect open Apps, press + and choose New App. Take the bundle ID of your app from the list, and any word as SKU.'

export const APP_RECORD: Reply = {
  text: `Apple does not know your app yet, and only you can tell it: ${CREATE_APP_RECORD} Then ask me again.`,
  options: OPEN_PUBLISH,
}

const CONNECT_PLAY_REPLY: Reply = {
  // Refers to the tab, as some stores connect through a sign-in and others with a key.
  text: 'Google Play is not connected yet. The first step on the Publish tab connects it, and leads you through. Until then you download your Android builds and upload them yourself.',
  options: OPEN_PUBLISH,
}

/** The reply if there is no App Store Connect key, without which Apple rejects all requests. */
export const NO_KEY: Reply = { text: 'Apple takes builds only with a key of yours.', options: [ADD_KEY] }

/** Returns a reply that says what a store still requires before it accepts a build; null if nothing is missing. */
export function storeObstacle({ appStoreConnect, readiness }: JsonRecord, platform: Platform): Reply | null {
  const { appleAgreement, storeCredentials } = recordOr(readiness)
  if (platform === 'ANDROID')
    return recordOr(storeCredentials).playStoreConfigured === false ? CONNECT_PLAY_REPLY : null
  const { appRecord } = recordOr(appStoreConnect)
  if (appRecord === 'unknown') return NO_KEY
  if (appRecord === 'missing') return APP_RECORD
  return recordOr(appleAgreement).pending === true ? remedy('agreement') : null
}

/** Returns advice for an error message, or suggests a retry if the error is unknown. */
export const remedy = (reason: string): Reply => knownRemedy(reason) ?? RETRY_REPLY

export const knownRemedy = (reason: string): Reply | undefined =>
  REMEDIES.find(({ against }) => against.test(reason))?.reply

/** Returns a reply about the problem that would make an iPhone build fail; null if there is none. */
export function signingObstacle({ iosSigning }: JsonRecord): Reply | null {
  const { provisioningProfile, pushKey } = recordOr(iosSigning)
  if (recordOr(provisioningProfile).present === false) return remedy('signing')
  return recordOr(pushKey).present === false ? remedy('PUSH_NOT_CONFIGURED') : null
}

const RETRY_REPLY: Reply = { text: 'Such a thing often passes by itself, so it is worth another try.' }

const REMEDIES: { against: RegExp; reply: Reply }[] = [
  {
    against: /transparent/i,
    reply: { text: 'Give your app an icon without transparency, and build it again.', options: ['Open App details'] },
  },
  {
    against: /agreement/i,
    reply: {
      text: 'Open App Store Connect, go to Business and accept it. Only you can do that.',
      options: OPEN_PUBLISH,
    },
  },
  {
    against: /\bkey\b.*(revoked|role|issuer)|(no|your) App Store Connect key|ASC_KEY/i,
    reply: { text: 'A new key from App Store Connect puts that right.', options: [ADD_KEY] },
  },
  {
    against: /Apple has no app/i,
    reply: { text: `Only you can do that: ${CREATE_APP_RECORD} Then send the build again.`, options: OPEN_PUBLISH },
  },
  {
    against: /Google Play has no app/i,
    reply: {
      text: 'Only you can create it: open Play Console, press “Create app” and choose this package name. Then send the build again.',
      options: OPEN_PUBLISH,
    },
  },
  {
    against: /already (on its way|in progress)/i,
    reply: { text: 'The next one can follow when it has arrived.', options: ['Is my app live yet?'] },
  },
  { against: /Connect Google Play first/, reply: CONNECT_PLAY_REPLY },
  {
    against: /push notifications? .*not set up|PUSH_NOT_CONFIGURED/i,
    reply: {
      text: 'You can build without them for now, or set up the push key first.',
      options: ['Set up the push key'],
    },
  },
  {
    against: /signing|certificate|IOS_CREDENTIALS/i,
    reply: { text: 'Your iPhone app needs a new signing set first.', options: ['Set up iPhone signing'] },
  },
  {
    against: /Expo account|EXPO_ACCOUNT/i,
    reply: { text: 'Connect your Expo account in Store settings first.', options: ['Open Store settings'] },
  },
  {
    against: /builds of this month|QUOTA/i,
    reply: { text: 'Wait until the month is over, or take a larger plan at Expo.' },
  },
]
