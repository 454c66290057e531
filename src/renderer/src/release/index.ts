export { isSubmissionFailureHandled, markSubmissionFailureHandled } from './failed-submissions'
export { type PlayAccountKind, readPlayAccountKind, savePlayAccountKind } from './play-account'
export {
  isSubmissionAtStage,
  listSubmissions,
  parseSubmissionRecord,
  type StateLabel,
  type Submission,
  submissionLabel,
  submissionsQuery,
} from './submissions'
