import { getStoredValue, setStoredValue } from '../storage'

const getStorageKey = (submissionId: string) => `tsl_ai_sub_seen_${submissionId}`

/** Marks a failed submission as handled, so that help with it is only offered once. */
export const markSubmissionFailureHandled = (submissionId: string) => setStoredValue(getStorageKey(submissionId), '1')

export const isSubmissionFailureHandled = (submissionId: string): boolean =>
  getStoredValue(getStorageKey(submissionId)) !== null
