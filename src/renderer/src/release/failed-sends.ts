import { readStored, writeStored } from '../storage'

const keyOf = (submissionId: string) => `tsl_ai_sub_seen_${submissionId}`

/** Somebody helps with this failed send, so that nobody else offers it. */
export const takeUpFailure = (submissionId: string) => writeStored(keyOf(submissionId), '1')

export const isTakenUp = (submissionId: string): boolean => readStored(keyOf(submissionId)) !== null
