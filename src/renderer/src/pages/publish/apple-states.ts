import { message } from '#i18n/translate'
import { getOwn } from '#shared/records'
import type { StateLabel } from '#window/release'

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
} satisfies Record<string, StateLabel>

/** Returns the label for a version's state in App Store Connect, such as "IN_REVIEW". */
export function getAppleStateLabel(state: string): StateLabel {
  if (state === '') return { text: message('No version yet'), tone: 'muted' }
  return getOwn<StateLabel>(APPLE_STATES, state) ?? { text: state.toLowerCase().replaceAll('_', ' '), tone: 'muted' }
}

/** Whether a version is in Apple's review, or about to be released. */
export const isInAppleReview = (state: string) => getAppleStateLabel(state).tone === 'busy'
