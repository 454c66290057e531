import { filterRecords, type JsonRecord, nonEmptyStringOrNull, recordOrEmpty, toComparableText } from '#shared/records'
import { createCachedQuery, fetchFromService } from '#window/data'
import type { HealthProblem } from './health-problems'
import { parseAppleProblem } from './health-rules'

export interface AppStoreStatus {
  /** Whether the API key works and the app exists in App Store Connect. */
  configured: boolean
  hasKey: boolean
  /** Why the app was not found in App Store Connect. */
  reason: string | null
  /** Apple's error message about the key or the app. */
  error: string | null
  /** The health problem that `error` indicates; null without an error. */
  problem: HealthProblem | null
  /** Why Apple rejected the stored key; null if the key works, or if that is unknown. */
  keyError: string | null
  appleId: string | null
  /** Newest first. Null if Apple returned an error instead. */
  versions: AppleAppVersion[] | null
}

/** A version of the app in the App Store or on Google Play. */
export interface SubmittedAppVersion {
  /** `version` and `build` are empty if this version was not submitted through Tessaly. */
  version: string
  build: string
  /** The state in App Store Connect, such as "IN_REVIEW". */
  state?: string
  /** The Google Play track, such as "production". */
  track?: string | null
}

export interface AppleAppVersion extends SubmittedAppVersion {
  state: string
}

/** A cached query for an app's status in App Store Connect, by app id. */
export const appStoreStatusQuery = createCachedQuery(fetchAppStoreStatus, { dropsOnError: true })

/** Loads the App Store status without the cache, to check on a change whose response was lost. */
export async function fetchAppStoreStatus(appId: string): Promise<AppStoreStatus> {
  return parseAppStoreStatus(recordOrEmpty(await fetchFromService(`/apps/${appId}/appstore-status`)))
}

/** Whether Apple accepts the key: it returned the versions, or only requires the merchant to accept an agreement. */
export function isAppleKeyAccepted({ hasKey, versions, problem }: AppStoreStatus): boolean {
  return hasKey && (versions !== null || problem?.id === 'apple-agreement')
}

function parseAppStoreStatus(record: JsonRecord): AppStoreStatus {
  const problem = parseAppleProblem(record)
  return {
    configured: record.configured === true,
    hasKey: record.hasKey === true,
    reason: nonEmptyStringOrNull(record.reason),
    error: nonEmptyStringOrNull(record.error),
    problem,
    keyError: parseKeyError(record, problem),
    appleId: toComparableText(record.appleId) || null,
    versions: parseVersions(record, problem),
  }
}

/** Apple only returns versions, or asks for an agreement, if it accepts the key. An outage says nothing about the key. */
function parseKeyError({ error, status, versions }: JsonRecord, problem: HealthProblem | null): string | null {
  const isKeyAccepted = problem?.id === 'apple-agreement' || filterRecords(versions).length > 0
  const isOutage = typeof status === 'number' && status >= 500
  return isKeyAccepted || isOutage ? null : nonEmptyStringOrNull(error)
}

/** Returns null if an error of Apple leaves the versions unknown; an empty list if Apple doesn't have the app yet. */
function parseVersions(record: JsonRecord, problem: HealthProblem | null): AppleAppVersion[] | null {
  const versions = filterRecords(record.versions).map(({ state, versionString, buildNumber }) => ({
    state: toComparableText(state).toUpperCase(),
    version: toComparableText(versionString),
    build: toComparableText(buildNumber),
  }))
  if (problem && versions.length === 0) return null
  return record.configured === true ? versions : []
}
