export { appDetailsQuery, loadAppDetails } from './app-details'
export {
  type AppleAppVersion,
  type AppStoreStatus,
  appStoreStatusQuery,
  fetchAppStoreStatus,
  isAppleKeyAccepted,
  type SubmittedAppVersion,
} from './app-store-connect'
export { getTabRedirect, useAvailableTabs } from './available-tabs'
export type { HealthProblem, HealthProblemId, HealthSeverity } from './health-problems'
export { type AppHealth, buildPage, healthCounts } from './health-rules'
export { refreshHealth, useAppHealth } from './health-status'
export type { ReleaseChange, ReleaseChangeGroup, ReleaseStatus } from './release-rules'
export {
  refreshReleaseStatus,
  useReleaseStatus,
  useReleaseStatusQuery,
} from './release-status'
export { findStoreApp, parseStoreApp, refreshStoreApp, type StoreApp, useStoreApp } from './store-app'
export {
  type BuildUploadStatus,
  getGooglePlayReleaseStatus,
  getTestFlightBuilds,
  refreshTesting,
  type TestedApp,
  type TestingStatus,
  useTestingStatusQuery,
} from './testing-status'
