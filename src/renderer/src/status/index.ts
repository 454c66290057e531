export {
  type AppleVersion,
  type AppStoreStatus,
  appStoreStatus,
  askApple,
  askWithNewKey,
  type PlatformVersion,
  takesKey,
} from './app-store'
export type { HealthFix, HealthProblem, HealthProblemId, Severity } from './health-problems'
export { type AppHealth, buildPage, daysUntil, healthCounts } from './health-rules'
export { appHealth, type HealthRecord, refreshHealth, useAppHealth } from './health-status'
export type { BuildItem, ChangeSection, LatestBuild, ReleaseChange, ReleaseStatus } from './release-rules'
export { refreshReleaseStatus, releaseStatus, useKnownRelease, useReleaseStatus } from './release-status'
export { readApp, refreshStoreApp, type StoreApp, useStoreApp } from './store-app'
export {
  refreshTesting,
  releaseOf,
  type TestedApp,
  type TestingStatus,
  testingStatus,
  type Uploaded,
  uploadedOf,
  useKnownTesting,
  useTestingStatus,
} from './testing-status'
