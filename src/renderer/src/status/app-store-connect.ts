import { asText, filledText, type JsonRecord, recordOr, recordsIn } from '#shared/records'
import { createReading, readService } from '#window/reading'
import type { HealthProblem } from './health-problems'
import { appleProblem } from './health-rules'

/** The app's status in App Store Connect. */
export interface AppStoreStatus {
  /** The key works, and the app exists in App Store Connect. */
  configured: boolean
  hasKey: boolean
  /** Why the app was not found. */
  reason: string | null
  /** Apple's error message about the key or the app. */
  error: string | null
  /** The health problem behind `error`; null without one. */
  problem: HealthProblem | null
  appleId: string | null
  /** Newest first. Null when Apple did not send them; without an `error` they are being loaded with a new key. */
  versions: AppleVersion[] | null
}

/** A version of the app in the App Store or on Google Play. */
export interface PlatformVersion {
  /** `version` and `build` are empty when it was not sent from here. */
  version: string
  build: string
  /** Its state in App Store Connect. */
  state?: string
  /** Its track on Google Play. */
  track?: string | null
}

export interface AppleVersion extends PlatformVersion {
  state: string
}

/** The status in App Store Connect, by the id of the app. */
export const appStoreStatus = createReading(fetchAppStoreStatus)

/** The status straight from the service, never cached: to check on a change whose response was lost. */
export async function fetchAppStoreStatus(appId: string): Promise<AppStoreStatus> {
  return parseAppStoreStatus(recordOr(await readService(`/apps/${appId}/appstore-status`)))
}

/** Call when another key was saved: drops Apple's earlier errors and reloads the status. Resolves when it is there. */
export function reloadWithNewKey(appId: string, appRecordError: string | null): Promise<void> {
  return appStoreStatus.change(appId, (status) => {
    return { ...status, hasKey: true, reason: appRecordError, error: null, problem: null, versions: null }
  })
}

/** Whether Apple accepts the key: it sent the versions, or only wants an agreement accepted. */
export function isKeyAccepted({ hasKey, versions, problem }: AppStoreStatus): boolean {
  return hasKey && (versions !== null || problem?.id === 'apple-agreement')
}

function parseAppStoreStatus(record: JsonRecord): AppStoreStatus {
  const configured = record.configured === true
  const problem = appleProblem(record)
  const versions = recordsIn(record.versions).map(({ state, versionString, buildNumber }) => {
    return { state: asText(state).toUpperCase(), version: asText(versionString), build: asText(buildNumber) }
  })
  return {
    configured,
    hasKey: record.hasKey === true,
    reason: filledText(record.reason),
    error: filledText(record.error),
    problem,
    appleId: asText(record.appleId) || null,
    // Along with Apple's error the service may send an empty list.
    versions: problem && versions.length === 0 ? null : configured ? versions : [],
  }
}
