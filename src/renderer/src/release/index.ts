export { appRecords } from './app-records'
export { isTakenUp, takeUpFailure } from './failed-sends'
export { type PlayAccountKind, playAccountKind, storePlayAccountKind } from './play-account'
export { openPlatformStatus, PLATFORM_KEY, publishTabKey } from './publish-tab'
export {
  isAtSubmission,
  listSubmissions,
  readSubmission,
  type StateWords,
  type Submission,
  submissionLabel,
  submissions,
} from './submissions'
