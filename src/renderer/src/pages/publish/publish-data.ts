import { filterRecords, type JsonRecord, listOrEmpty, nonEmptyStringOrNull, recordOrEmpty } from '#shared/records'
import { createCachedQuery, fetchFromService } from '#window/data'
import { type BuildRecord, parseBuild } from '../../builds/build-record'

/** The app's progress towards its first release on Google Play. */
export interface GooglePlaySetup {
  connected: boolean
  /** Whether the service failed to read the Play Console. */
  unavailable: boolean
  /** Whether the merchant can connect by signing in to Google. Otherwise, a service account key is needed. */
  oauthAvailable: boolean
  steps: JsonRecord[]
  /** The app's page on Google Play. */
  storeUrl: string | null
  firstReleaseDone: boolean
  /** The number of setup steps left for the merchant; null if unknown. */
  needsYou: number | null
  publishLabel: string | null
}

export interface PlayCredentials {
  serviceAccountEmail: string | null
}

/** The merchant's apps, loaded once each time the Publish page opens. */
export const appsQuery = createCachedQuery(() => fetchFromService('/apps'))

// Cached data, keyed by app id. Loaded separately, so that one request can fail without the others.
export const appBuildsQuery = createCachedQuery(fetchAppBuilds)
export const googlePlaySetupQuery = createCachedQuery(fetchGooglePlaySetup, { dropsOnError: true })
export const playCredentialsQuery = createCachedQuery(fetchPlayCredentials, { dropsOnError: true })

async function fetchAppBuilds(appId: string): Promise<BuildRecord[]> {
  const { builds } = recordOrEmpty(await fetchFromService(`/apps/${appId}`))
  return filterRecords(builds).map(parseBuild)
}

// The exported `fetch…` functions bypass the cache, to check whether a change was saved when its response was lost.
export async function fetchGooglePlaySetup(appId: string): Promise<GooglePlaySetup> {
  return parseGooglePlaySetup(recordOrEmpty(await fetchFromService(`/apps/${appId}/play-journey`)))
}

export async function fetchPlayCredentials(appId: string): Promise<PlayCredentials> {
  const { android } = recordOrEmpty(await fetchFromService(`/apps/${appId}/store-credentials`))
  return { serviceAccountEmail: nonEmptyStringOrNull(recordOrEmpty(android).serviceAccountEmail) }
}

function parseGooglePlaySetup(record: JsonRecord): GooglePlaySetup {
  const summary = recordOrEmpty(record.summary)
  return {
    connected: record.connected === true,
    unavailable: record.unavailable === true,
    oauthAvailable: record.oauthAvailable !== false,
    steps: filterRecords(listOrEmpty(record.steps)),
    storeUrl: nonEmptyStringOrNull(recordOrEmpty(record.release).storeUrl),
    firstReleaseDone: summary.firstReleaseDone === true,
    needsYou: typeof summary.needsYou === 'number' ? summary.needsYou : null,
    publishLabel: nonEmptyStringOrNull(summary.publishLabel),
  }
}
