import { own } from '#shared/records'
import { type BuildRecord, versionText } from '../../builds/build-record'
import { type Message, message, t, tr } from '../../i18n/translate'
import type { StateWords } from '../../release'
import type { PlatformVersion } from '../../status'

const REJECTED = message('Rejected — see why')
const REMOVED = message('Removed from sale')

const APPLE_STATES = {
  PREPARE_FOR_SUBMISSION: { text: message('Being prepared, not sent for review yet'), tone: 'muted' },
  WAITING_FOR_REVIEW: { text: message('Waiting for review'), tone: 'busy' },
  IN_REVIEW: { text: message('In review'), tone: 'busy' },
  PENDING_DEVELOPER_RELEASE: { text: message('Approved — waiting for you to release it'), tone: 'busy' },
  PENDING_APPLE_RELEASE: { text: message('Approved — Apple is releasing it'), tone: 'busy' },
  PROCESSING_FOR_APP_STORE: { text: message('Processing for the App Store'), tone: 'busy' },
  READY_FOR_SALE: { text: message('Live on the App Store'), tone: 'ok' },
  REPLACED_WITH_NEW_VERSION: { text: message('Replaced by a newer version'), tone: 'muted' },
  DEVELOPER_REMOVED_FROM_SALE: { text: REMOVED, tone: 'muted' },
  REMOVED_FROM_SALE: { text: REMOVED, tone: 'muted' },
  REJECTED: { text: REJECTED, tone: 'bad' },
  METADATA_REJECTED: { text: REJECTED, tone: 'bad' },
  DEVELOPER_REJECTED: { text: REJECTED, tone: 'bad' },
  INVALID_BINARY: { text: REJECTED, tone: 'bad' },
} satisfies Record<string, StateWords>

/** Where a build can be sent to on Google Play, in the order in which they are offered. */
export const TRACKS = [
  { id: 'internal', label: message('Internal testing') },
  { id: 'alpha', label: message('Closed testing') },
  { id: 'production', label: message('Production') },
] as const satisfies { id: string; label: Message }[]

/** What App Store Connect's word for a version means. */
export function appleState(state: string): StateWords {
  if (state === '') return { text: message('No version yet'), tone: 'muted' }
  return own<StateWords>(APPLE_STATES, state) ?? { text: state.toLowerCase().replaceAll('_', ' '), tone: 'muted' }
}

/** On its way through Apple's review and release. */
export const isInAppleReview = (state: string) => appleState(state).tone === 'busy'

/** The name of a track; one that the merchant made elsewhere has its id for a name. */
export function trackLabel(id: string): string {
  const track = TRACKS.find((known) => known.id === id)
  return track ? tr(track.label) : id
}

export function versionOf(build: Pick<BuildRecord, 'versionName' | 'versionCode'>): string {
  if (!build.versionName) return t('Unknown version')
  return versionText(build.versionCode === '0' ? { ...build, versionCode: '' } : build)
}

export function platformVersionText({ version, build }: PlatformVersion): string {
  return version ? versionText({ versionName: version, versionCode: build }) : t('Version not known')
}
