export {
  type CachedQuery,
  clearQueryCache,
  createCachedQuery,
  PartialValueError,
  type QueryState,
  reloadFailedQueries,
  SINGLETON_ID,
  useCachedQuery,
  useIsRequesting,
} from './cached-query'
export { setOutcomeNoticeLocation, useUnconfirmedChangeReason } from './pending-outcomes'
export { catchAsFailure, fetchFromService, fetchOptionalRecord, unwrapResult } from './service'
export { clearTasks, createTasksHook } from './tasks'
export { useManualRefresh } from './use-manual-refresh'
export { useOnChange } from './use-on-change'
export { usePolling } from './use-polling'
export {
  addListItemOnce,
  describeChangeError,
  NOT_PROCESSED_CODE,
  SIGNED_OUT_CODE,
  startJobOnce,
  verifyChange,
} from './verify-change'
