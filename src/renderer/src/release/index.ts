export { appWithBuildsQuery } from './app-with-builds'
export { isSubmissionFailureHandled, markSubmissionFailureHandled } from './failed-submissions'
export { type PlayAccountKind, readPlayAccountKind, savePlayAccountKind } from './play-account'
export {
  getPublishTabKey,
  PUBLISH_PLATFORM_KEY,
} from './publish-tab'
export {
  isSubmissionAtStage,
  listSubmissions,
  newestFirst,
  parseSubmissionRecord,
  type StateLabel,
  type Submission,
  submissionLabel,
  submissionsQuery,
  useSubmissions,
} from './submissions'
