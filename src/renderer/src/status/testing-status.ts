import { t } from '#i18n/translate'
import { filterRecords, isRecord, type JsonRecord, listOrEmpty, unwrapData } from '#shared/records'
import {
  createCachedQuery,
  fetchOptionalRecord,
  PartialValueError,
  type QueryState,
  useCachedQuery,
} from '#window/data'
import { readStoreApp } from './store-app'

/** The store's app, with the fields that the Testing page needs. */
export interface TestedApp {
  appId: string
  appName: string | null
  bundleId: string | null
  packageName: string | null
  ios: boolean
  android: boolean
}

/** Whether a build was uploaded to each platform; null if unknown. */
export interface BuildUploadStatus {
  ios: boolean | null
  android: boolean | null
  any: boolean | null
}

export interface TestingStatus {
  app: TestedApp | null
  /** The service's unparsed response about App Store Connect. */
  asc: JsonRecord | null
  /** The service's unparsed response about Google Play. */
  journey: JsonRecord | null
  uploaded: BuildUploadStatus
}

const query = createCachedQuery(loadTestingStatus, { freshMs: 2 * 60_000, joinsRequests: true })

/** Call after a change: reloads the testing status wherever it is shown. */
export function refreshTesting(storeId: string | null | undefined): Promise<void> {
  return query.refresh(storeId)
}

/** The testing status of a store; null until loaded. Reloads when `nonce` changes. */
export function useTestingStatus(storeId: string | null, nonce = 0): TestingStatus | null {
  return useTestingStatusQuery(storeId, nonce).value
}

/** Like `useTestingStatus`, but with the loading state and the error, for the Testing page. */
export function useTestingStatusQuery(storeId: string | null, nonce = 0): QueryState<TestingStatus> {
  return useCachedQuery(query, storeId, { refreshKey: nonce })
}

async function loadTestingStatus(storeId: string): Promise<TestingStatus> {
  const storeApp = await readStoreApp(storeId)
  if (!storeApp) return { app: null, asc: null, journey: null, uploaded: uploadedFrom(null, null, null) }
  const app: TestedApp = {
    appId: storeApp.appId,
    appName: storeApp.name,
    bundleId: storeApp.ios,
    packageName: storeApp.android,
    ios: storeApp.ios !== null,
    android: storeApp.android !== null,
  }
  const [asc, journey] = await Promise.all([
    app.ios ? fetchOptionalRecord(`/apps/${app.appId}/appstore-status`, unwrapTestingStatusResponse) : null,
    app.android ? fetchOptionalRecord(`/apps/${app.appId}/play-journey`, unwrapTestingStatusResponse) : null,
  ])
  const status = { app, asc, journey, uploaded: uploadedFrom(app, asc, journey) }
  if (status.uploaded.ios !== null && status.uploaded.android !== null) return status
  throw new PartialValueError(
    status,
    t('We couldn’t check your app’s status in the app stores just now. Try again in a moment.'),
  )
}

/** Unwraps a response. With `builds` at the top level it is already unwrapped, even if it also has a `data` field. */
export function unwrapTestingStatusResponse(response: unknown): unknown {
  return isRecord(response) && 'builds' in response ? response : unwrapData(response)
}

/** Determines from Apple's and Google's responses whether a build of the app was uploaded to each platform. */
export function uploadedFrom(app: TestedApp | null, ascStatus: unknown, journey: unknown): BuildUploadStatus {
  const ios = app?.ios ? reachedTestFlight(ascStatus) : false
  const android = app?.android ? reachedGooglePlay(journey) : false
  const isUnknown = ios === null || android === null
  return { ios, android, any: ios || android || (isUnknown ? null : false) }
}

/** Whether a build was uploaded to any platform; null if unknown. */
export function uploadedOf(status: TestingStatus | null | undefined): boolean | null {
  return status?.uploaded.any ?? null
}

function reachedTestFlight(ascStatus: unknown): boolean | null {
  if (isRecord(ascStatus) && ascStatus.configured === false) return false
  const builds = getTestFlightBuilds(ascStatus)
  return builds && builds.length > 0
}

/** Returns the app's builds in an App Store status, newest first; null if unknown. */
export function getTestFlightBuilds(ascStatus: unknown): JsonRecord[] | null {
  if (!isRecord(ascStatus) || !Array.isArray(ascStatus.builds)) return null
  // If Apple returned an error, an empty list doesn't mean that there are no builds.
  return ascStatus.error && ascStatus.builds.length === 0 ? null : filterRecords(ascStatus.builds)
}

function reachedGooglePlay(journey: unknown): boolean | null {
  if (!isRecord(journey)) return null
  const release = journey.connected === false ? null : getGooglePlayReleaseStatus(journey)
  if (release?.live || listOrEmpty(release?.testingTracks).length > 0) return true
  // If Google could not be reached, a missing release doesn't mean that there is none.
  return journey.unavailable === true ? null : false
}

/** Returns the part of a Google Play status that describes the app's releases; null if there are none. */
export function getGooglePlayReleaseStatus(journey: unknown): JsonRecord | null {
  return isRecord(journey) && isRecord(journey.release) ? journey.release : null
}
