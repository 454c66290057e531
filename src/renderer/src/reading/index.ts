export { createDrafts } from './drafts'
export { createLastingState, forgetLastingStates, useLastingState } from './lasting-state'
export { setCurrentPlace, usePendingOutcome } from './pending-outcomes'
export {
  createReading,
  forgetReadings,
  PartialValueError,
  type Reading,
  type ReadingState,
  reloadFailedReadings,
  SINGLETON_ID,
  useReading,
} from './reading'
export { readRecord, readService, resultOf, unwrapResult } from './service'
export { createSettingDrafts } from './setting-drafts'
export { NOT_PROCESSED, settleChange, startListed, startOnce } from './settle-change'
export { createTasks } from './tasks'
export { useLastValue } from './use-last-value'
export { useManualRefresh } from './use-manual-refresh'
export { useOnChange } from './use-on-change'
