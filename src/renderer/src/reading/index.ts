export { createDrafts } from './drafts'
export { createLastingState, forgetLastingStates, useLastingState } from './lasting-state'
export { setCurrentPlace, usePendingOutcome } from './open-ends'
export {
  createReading,
  forgetReadings,
  type ReadingState,
  SINGLETON_ID,
  PartialValueError,
  type Reading,
  reloadFailedReadings,
  useReading,
} from './reading'
export { resultOf, readRecord, readService, unwrapResult } from './service'
export { NOT_PROCESSED, settleChange, startListed, startOnce } from './settle-start'
export { createSettingDrafts } from './unsaved'
export { useLastValue } from './use-kept'
export { useOnChange } from './use-on-change'
export { useManualRefresh } from './use-read-again'
export { createTasks } from './works'
