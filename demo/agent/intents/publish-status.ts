import { isRunningBuildStatus } from '#shared/builds'
import { filterRecords, type JsonRecord, listOrEmpty, recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { Reply } from './intent'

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

const ALL_PLATFORMS = Object.keys(PLATFORMS) as Platform[]

export const OPEN_BUILD_OPTIONS = ['Open Build']
export const ADD_KEY_REQUEST = 'Help me add my App Store Connect key.'

export const getBuildOption = (platform: Platform) => `Build the ${PLATFORMS[platform].phone} app`
export const getSubmitOption = (platform: Platform) => `Send the build to ${PLATFORMS[platform].store}`

export const findPlatforms = (words: string) =>
  ALL_PLATFORMS.filter((platform) => PLATFORMS[platform].words.test(words))
export const getPlatform = ({ platform }: JsonRecord): Platform => (platform === 'IOS' ? 'IOS' : 'ANDROID')
export const listAppPlatforms = ({ app }: JsonRecord) =>
  ALL_PLATFORMS.filter((platform) => recordOrEmpty(app)[PLATFORMS[platform].id])

/** Returns the app's platforms that a sentence names, or all of them if it names none. */
export function getRequestedPlatforms(words: string, platforms: Platform[]): Platform[] {
  const named = findPlatforms(words)
  return named.length > 0 ? platforms.filter((platform) => named.includes(platform)) : platforms
}

/** Formats a build's version as "1.4.0 (12)". Tools return it as "1.4.0 12". */
export const formatBuildLabel = ({ version }: JsonRecord) => stringOrEmpty(version).replace(/ (\d+)$/, ' ($1)')
export const getBuildNumber = ({ version }: JsonRecord) => stringOrEmpty(version).split(' ').at(-1)

/** Returns what is missing before a build, in the wording of the service; empty if nothing is. */
export const getMissingSteps = ({ readiness }: JsonRecord): string =>
  listOrEmpty(recordOrEmpty(readiness).issues).join(' ')

export const findRunningBuild = ({ recentBuilds }: JsonRecord, platforms = ALL_PLATFORMS) =>
  filterRecords(recentBuilds).find(
    (build) => isRunningBuildStatus(build.status) && platforms.includes(getPlatform(build)),
  )

export const getFinishedBuilds = ({ recentBuilds }: JsonRecord, platform: Platform) =>
  filterRecords(recentBuilds).filter(
    // Skips builds for manual installation, which Google Play doesn't accept.
    (build) => build.status === 'SUCCESS' && build.profile !== 'production-apk' && getPlatform(build) === platform,
  )

/** Returns the latest submission that matches. An earlier one may have been rejected. */
export const findLastSubmission = ({ recentSubmissions }: JsonRecord, isMatch: (submission: JsonRecord) => boolean) =>
  filterRecords(recentSubmissions).find(isMatch)

export function isBuildSubmitted(status: JsonRecord, build: JsonRecord): boolean {
  const submission = findLastSubmission(status, ({ buildId }) => buildId === build.id)
  return submission !== undefined && !['FAILED', 'CANCELLED', 'REJECTED'].includes(stringOrEmpty(submission.status))
}

/** Formats the version of a submitted build as "1.4.0 (12)". */
export function formatSubmittedVersion({ build }: JsonRecord): string {
  const { versionCode, versionName } = recordOrEmpty(build)
  return `${versionName} (${versionCode})`
}

/**
 * Describes the newest version's progress towards a store, and the version that customers have in the meantime. `next`
 * is the request for the next step.
 */
export function describeStoreState(status: JsonRecord, platform: Platform): { text: string; next?: string } {
  const newest = describeNewestBuild(status, platform)
  const liveSubmission = findLastSubmission(
    status,
    (submission) => getPlatform(submission) === platform && isLive(submission),
  )
  const version = liveSubmission && formatSubmittedVersion(liveSubmission)
  if (!version || newest.text.includes(version)) return newest
  return { ...newest, text: `${newest.text} Meanwhile version ${version} is live.` }
}

function describeNewestBuild(status: JsonRecord, platform: Platform): { text: string; next?: string } {
  const { phone, store } = PLATFORMS[platform]
  const running = findRunningBuild(status, [platform])
  if (running) return { text: `${phone}: version ${formatBuildLabel(running)} is being built.` }
  const newest = filterRecords(status.recentBuilds).find((build) => getPlatform(build) === platform)
  if (newest?.status === 'FAILED')
    return {
      text: `${phone}: version ${formatBuildLabel(newest)} could not be built.`,
      next: 'Why did my last build fail?',
    }
  const [build] = getFinishedBuilds(status, platform)
  if (!build) return { text: `Your ${phone} app has to be built first.`, next: getBuildOption(platform) }
  const submission = findLastSubmission(status, ({ buildId }) => buildId === build.id)
  const describeResult = submission && SUBMISSION_RESULTS[stringOrEmpty(submission.status)]
  if (submission && describeResult)
    return { text: `${phone}: version ${formatBuildLabel(build)} ${describeResult(store, submission)}` }
  return isBuildSubmitted(status, build)
    ? { text: `${phone}: version ${formatBuildLabel(build)} is on its way to ${store}.` }
    : { text: `${phone}: version ${formatBuildLabel(build)} can go to ${store}.`, next: getSubmitOption(platform) }
}

const isLive = ({ status, platform, trackName }: JsonRecord) =>
  status === 'APPROVED' && (platform === 'IOS' || trackName === 'production')

export const isLiveInStore = (status: JsonRecord, platform: Platform) =>
  findLastSubmission(status, (submission) => getPlatform(submission) === platform && isLive(submission)) !== undefined

const SUBMISSION_RESULTS: Record<string, (store: string, submission: JsonRecord) => string> = {
  SUBMITTED: (store) => `was sent to ${store}, which looks at it now.`,
  APPROVED: (store, submission) => (isLive(submission) ? `is live in ${store}.` : `is with your testers on ${store}.`),
  REJECTED: (store, { errorMessage }) => `was refused by ${store}: ${errorMessage}`,
}

export const OPEN_PUBLISH_OPTIONS = ['Open Publish']

export const TESTING_INSTRUCTIONS: Reply = {
  text: 'Once a build has reached its store, the Testing tab adds testers. For an iPhone their e-mail address is enough: Apple mails them an invitation for TestFlight, its app for trying others. For Android add their Google account in the Play Console, and send them the link to join.',
  options: ['Open Testing'],
}

const CREATE_APP_RECORD =
  'in App Store Connect open Apps, press + and choose New App. Take the bundle ID of your app from the list, and any word as SKU.'

export const APP_RECORD_INSTRUCTIONS: Reply = {
  text: `Apple does not know your app yet, and only you can tell it: ${CREATE_APP_RECORD} Then ask me again.`,
  options: OPEN_PUBLISH_OPTIONS,
}

const CONNECT_PLAY_REPLY: Reply = {
  // Refers to the tab for the steps, which differ: some stores connect through a sign-in, others with a key.
  text: 'Google Play is not connected yet. The first step on the Publish tab connects it, and leads you through. Until then you download your Android builds and upload them yourself.',
  options: OPEN_PUBLISH_OPTIONS,
}

/** The reply if there is no App Store Connect key, without which Apple rejects all requests. */
export const MISSING_KEY_REPLY: Reply = {
  text: 'Apple takes builds only with a key of yours.',
  options: [ADD_KEY_REQUEST],
}

/** Returns a reply that says what a store still requires before it accepts a build; null if nothing is missing. */
export function findStoreObstacle({ appStoreConnect, readiness }: JsonRecord, platform: Platform): Reply | null {
  const { appleAgreement, storeCredentials } = recordOrEmpty(readiness)
  if (platform === 'ANDROID')
    return recordOrEmpty(storeCredentials).playStoreConfigured === false ? CONNECT_PLAY_REPLY : null
  const { appRecord } = recordOrEmpty(appStoreConnect)
  if (appRecord === 'unknown') return MISSING_KEY_REPLY
  if (appRecord === 'missing') return APP_RECORD_INSTRUCTIONS
  return recordOrEmpty(appleAgreement).pending === true ? getRemedy('agreement') : null
}

/** Returns advice for an error message, or suggests a retry if the error is unknown. */
export const getRemedy = (reason: string): Reply => findKnownRemedy(reason) ?? RETRY_REPLY

export const findKnownRemedy = (reason: string): Reply | undefined =>
  REMEDIES.find(({ pattern }) => pattern.test(reason))?.reply

/** Returns a reply about the problem that would make an iPhone build fail; null if there is none. */
export function findSigningObstacle({ iosSigning }: JsonRecord): Reply | null {
  const { provisioningProfile, pushKey } = recordOrEmpty(iosSigning)
  if (recordOrEmpty(provisioningProfile).present === false) return getRemedy('signing')
  return recordOrEmpty(pushKey).present === false ? getRemedy('PUSH_NOT_CONFIGURED') : null
}

const RETRY_REPLY: Reply = { text: 'Such a thing often passes by itself, so it is worth another try.' }

const REMEDIES: { pattern: RegExp; reply: Reply }[] = [
  {
    pattern: /transparent/i,
    reply: { text: 'Give your app an icon without transparency, and build it again.', options: ['Open App details'] },
  },
  {
    pattern: /agreement/i,
    reply: {
      text: 'Open App Store Connect, go to Business and accept it. Only you can do that.',
      options: OPEN_PUBLISH_OPTIONS,
    },
  },
  {
    pattern: /\bkey\b.*(revoked|role|issuer)|(no|your) App Store Connect key|ASC_KEY/i,
    reply: { text: 'A new key from App Store Connect puts that right.', options: [ADD_KEY_REQUEST] },
  },
  {
    pattern: /Apple has no app/i,
    reply: {
      text: `Only you can do that: ${CREATE_APP_RECORD} Then send the build again.`,
      options: OPEN_PUBLISH_OPTIONS,
    },
  },
  {
    pattern: /Google Play has no app/i,
    reply: {
      text: 'Only you can create it: open Play Console, press “Create app” and choose this package name. Then send the build again.',
      options: OPEN_PUBLISH_OPTIONS,
    },
  },
  {
    pattern: /already (on its way|in progress)/i,
    reply: { text: 'The next one can follow when it has arrived.', options: ['Is my app live yet?'] },
  },
  { pattern: /Connect Google Play first/, reply: CONNECT_PLAY_REPLY },
  {
    pattern: /push notifications? .*not set up|PUSH_NOT_CONFIGURED/i,
    reply: {
      text: 'You can build without them for now, or set up the push key first.',
      options: ['Set up the push key'],
    },
  },
  {
    pattern: /signing|certificate|IOS_CREDENTIALS/i,
    reply: { text: 'Your iPhone app needs a new signing set first.', options: ['Set up iPhone signing'] },
  },
  {
    pattern: /Expo account|EXPO_ACCOUNT/i,
    reply: { text: 'Connect your Expo account in Store settings first.', options: ['Open Store settings'] },
  },
  {
    pattern: /builds of this month|QUOTA/i,
    reply: { text: 'Wait until the month is over, or take a larger plan at Expo.' },
  },
]
