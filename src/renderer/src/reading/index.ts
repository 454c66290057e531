export { createDrafts } from './drafts'
export { clearLastingStates, createLastingState, useLastingState } from './lasting-state'
export { setCurrentLocation, usePendingOutcome } from './pending-outcomes'
export {
  clearReadings,
  createReading,
  PartialValueError,
  type Reading,
  type ReadingState,
  reloadFailedReadings,
  SINGLETON_ID,
  useReading,
} from './reading'
export { catchAsFailure, readRecord, readService, unwrapResult } from './service'
export { createSettingDrafts } from './setting-drafts'
export { NOT_PROCESSED, settleChange, startOnce, startOnceInList } from './settle-change'
export { createTasks } from './tasks'
export { useLastValue } from './use-last-value'
export { useManualRefresh } from './use-manual-refresh'
export { useOnChange } from './use-on-change'
