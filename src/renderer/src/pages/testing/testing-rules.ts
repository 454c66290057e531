import { isEmailAddress } from '#shared/email-address'
import { getOwn, isRecord, type JsonRecord } from '#shared/records'
import type { PlayAccountKind } from '#window/release'
import { type BuildUploadStatus, getGooglePlayReleaseStatus } from '#window/status'
import { appConfig } from '../../app-config'

/** A state in plain English, for `t`. `tone` sets the colour of its label. */
interface PlainState {
  tone: 'ok' | 'busy' | 'warn' | 'muted' | 'bad'
  text: string
}

interface TestFlightBuildState extends PlainState {
  /** Apple's explanation of the problem; null if there is none. */
  detail: string | null
  fixable: boolean
  code: string | null
}

interface NewTester {
  email: string
  firstName?: string
  lastName?: string
}

const BLOCKERS = {
  PROCESSING: { tone: 'busy', text: 'Apple is processing it' },
  BETA_PROCESSING: { tone: 'busy', text: 'Apple is processing it' },
  MISSING_EXPORT_COMPLIANCE: { tone: 'warn', text: 'Waiting for an answer' },
  IN_EXPORT_COMPLIANCE_REVIEW: { tone: 'busy', text: 'Apple is reviewing it' },
  EXPIRED: { tone: 'muted', text: 'Expired' },
} satisfies Record<string, PlainState>

const TESTER_STATES = {
  INSTALLED: { tone: 'ok', text: 'Installed' },
  ACCEPTED: { tone: 'ok', text: 'Accepted' },
  INVITED: { tone: 'busy', text: 'Invited' },
  NOT_INVITED: { tone: 'muted', text: 'Not invited yet' },
} satisfies Record<string, PlainState>

const TRACK_NAMES = {
  internal: 'Internal testing',
  alpha: 'Closed testing',
  beta: 'Open testing',
  production: 'Production',
} satisfies Record<string, string>

// In order of priority: of the states that Google reports for a track, the first in this list is shown.
const REVIEW_STATES = {
  RELEASE_LIFECYCLE_STATE_NOT_APPROVED: { tone: 'bad', text: 'Rejected by Google' },
  RELEASE_LIFECYCLE_STATE_IN_REVIEW: { tone: 'busy', text: 'In review at Google' },
  RELEASE_LIFECYCLE_STATE_PUBLISHED: { tone: 'ok', text: 'Available to testers' },
  RELEASE_LIFECYCLE_STATE_APPROVED_NOT_PUBLISHED: { tone: 'warn', text: 'Approved: needs publishing' },
  RELEASE_LIFECYCLE_STATE_NOT_SENT_FOR_REVIEW: { tone: 'warn', text: 'Not sent for review yet' },
  RELEASE_LIFECYCLE_STATE_DRAFT: { tone: 'warn', text: 'Draft: not sent to testers yet' },
} satisfies Record<string, PlainState>

const TRACK_STATUSES = {
  completed: { tone: 'ok', text: 'Available to testers' },
  inProgress: { tone: 'busy', text: 'Rolling out' },
  draft: { tone: 'warn', text: 'Draft: not sent to testers yet' },
  halted: { tone: 'bad', text: 'Halted' },
} satisfies Record<string, PlainState>

const OTHER_STATES = {
  ready: { tone: 'ok', text: 'Ready to test' },
  blocked: { tone: 'bad', text: 'Cannot be installed' },
  unknownTester: { tone: 'muted', text: 'Unknown' },
  onTrack: { tone: 'muted', text: 'On this track' },
} satisfies Record<string, PlainState>

const INPUT_ERRORS = {
  noEmail: 'Enter an email address.',
  badEmail: 'That email address does not look right.',
  longName: 'Names can be at most 60 characters.',
  knownTester: 'This person is already a tester of this app.',
  noGroupName: 'A group name is required.',
  longGroupName: 'Group name must be 100 characters or fewer.',
}

const MAX_EMAIL_LENGTH = 254
const MAX_TESTER_NAME_LENGTH = 60
export const MAX_GROUP_NAME_LENGTH = 100

/** Returns the platform that the Testing page shows first: iOS, unless only Android has an uploaded build. */
export function defaultPlatform(uploaded: BuildUploadStatus): 'ios' | 'android' {
  return uploaded.android && !uploaded.ios ? 'android' : 'ios'
}

/** Returns whether testers can install a build and, if not, why. */
export function testFlightBuildState(build: JsonRecord): TestFlightBuildState {
  const blocker = isRecord(build.blocker) ? build.blocker : null
  if (!blocker && build.installable !== false) {
    return { ...OTHER_STATES.ready, detail: null, fixable: false, code: null }
  }
  const code = typeof blocker?.code === 'string' ? blocker.code : null
  const state = getOwn<PlainState>(BLOCKERS, code ?? '') ?? OTHER_STATES.blocked
  const detail = typeof blocker?.detail === 'string' ? blocker.detail : null
  return { ...state, detail, fixable: isFixable(code, blocker), code }
}

/** Returns the newest build that testers can install, or the newest build if there is none; null without builds. */
export function latestTestFlightBuild<Build extends JsonRecord>(builds: readonly Build[] | null | undefined) {
  return builds?.find((build) => build.installable && !build.expired) ?? builds?.[0] ?? null
}

/** Returns the label and the tone for Apple's state of a tester. */
export function testerState(state: unknown): PlainState {
  return getOwn<PlainState>(TESTER_STATES, String(state)) ?? OTHER_STATES.unknownTester
}

/** Returns why a tester can't be invited; null if the input is valid. */
export function testerError(input: NewTester, existing: readonly { email?: unknown }[] = []): string | null {
  const email = normalizeEmail(input.email)
  if (!email) return INPUT_ERRORS.noEmail
  if (email.length > MAX_EMAIL_LENGTH || !isEmailAddress(email)) {
    return INPUT_ERRORS.badEmail
  }
  if ([input.firstName, input.lastName].some((name) => (name ?? '').trim().length > MAX_TESTER_NAME_LENGTH)) {
    return INPUT_ERRORS.longName
  }
  const isKnown = existing.some((tester) => normalizeEmail(tester.email) === email)
  return isKnown ? INPUT_ERRORS.knownTester : null
}

/** Returns the error for an invalid group name, or null. The service applies the same rule. */
export function groupNameError(name: string): string | null {
  const { length } = name.trim()
  if (length === 0) return INPUT_ERRORS.noGroupName
  return length > MAX_GROUP_NAME_LENGTH ? INPUT_ERRORS.longGroupName : null
}

/** Returns the track's name in the Play Console. Custom tracks are closed tests. */
export function playTrackName(track: string): string {
  return getOwn<string>(TRACK_NAMES, track) ?? TRACK_NAMES.alpha
}

/** Returns the label and the tone for the release on a Google Play track. */
export function playReleaseState(track: string, journey: unknown): PlainState {
  const release = getGooglePlayReleaseStatus(journey)
  const states = findTrackEntries(release?.states, track).map(({ state }) => state)
  const reviewState = Object.entries(REVIEW_STATES).find(([state]) => states.includes(state))?.[1]
  if (reviewState) return reviewState
  const status = findTrackEntries(release?.testingTracks, track)[0]?.status
  return getOwn<PlainState>(TRACK_STATUSES, String(status)) ?? OTHER_STATES.onTrack
}

/** Returns the Google Play URL where testers join the test. */
export function playOptInUrl(packageName: string): string {
  return `${appConfig.TSL_PLAY_URL}/apps/testing/${encodeURIComponent(packageName)}`
}

/**
 * Whether the merchant still has to run a closed test. Google requires this of personal developer accounts created
 * after 13 November 2023, before they can publish. Unknown accounts count as personal.
 */
export function closedTestRelevant(kind: PlayAccountKind | null, journey: unknown): boolean {
  if (kind === 'exempt' || getGooglePlayReleaseStatus(journey)?.live) return false
  const steps = isRecord(journey) && Array.isArray(journey.steps) ? journey.steps.filter(isRecord) : []
  return steps.some(({ id, status }) => id === 'closed_test' && status !== 'done')
}

function isFixable(code: string | null, blocker: JsonRecord | null): boolean {
  // The merchant can answer Apple's export question in this window, even if the service calls the problem unfixable.
  if (code === 'MISSING_EXPORT_COMPLIANCE') return true
  return code !== 'EXPIRED' && blocker?.fixable === true
}

function findTrackEntries(list: unknown, track: string): JsonRecord[] {
  return Array.isArray(list) ? list.filter(isRecord).filter((entry) => entry.track === track) : []
}

function normalizeEmail(email: unknown): string {
  return typeof email === 'string' ? email.trim().toLowerCase() : ''
}
