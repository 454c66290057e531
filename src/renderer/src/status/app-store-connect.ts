import { asText, filledText, type JsonRecord, recordOr, recordsIn } from '#shared/records'
import { createReading, readService } from '../reading'
import type { HealthProblem } from './health-problems'
import { appleProblem } from './health-rules'

/** What App Store Connect knows of the app. */
export interface AppStoreStatus {
  /** The key works, and Apple has the app. */
  configured: boolean
  hasKey: boolean
  /** Why the app was not found. */
  reason: string | null
  /** What Apple says against the key or the app. */
  error: string | null
  /** What this means; null without an error. */
  problem: HealthProblem | null
  appleId: string | null
  /** The newest first. Null when Apple did not tell; without an `error` it is being asked with a new key. */
  versions: AppleVersion[] | null
}

/** What a platform has of the app. */
export interface PlatformVersion {
  /** Both are empty when the version was not sent from here. */
  version: string
  build: string
  /** Where Apple has got with it. */
  state?: string
  /** Where it is on Google Play. */
  track?: string | null
}

export interface AppleVersion extends PlatformVersion {
  state: string
}

/** Read for the id of the app. */
export const appStoreStatus = createReading(askApple)

/** The same as the service has it now. An answer that was lost is looked up here, where no earlier one can stand in. */
export async function askApple(appId: string): Promise<AppStoreStatus> {
  return readAppStoreStatus(recordOr(await readService(`/apps/${appId}/appstore-status`)))
}

/** With another key Apple may say something else. Settled when it has. */
export function askWithNewKey(appId: string, appRecordError: string | null): Promise<void> {
  return appStoreStatus.change(appId, (status) => {
    return { ...status, hasKey: true, reason: appRecordError, error: null, problem: null, versions: null }
  })
}

/** Apple takes the key: it answered, and says nothing against it. */
export function takesKey({ hasKey, versions, problem }: AppStoreStatus): boolean {
  return hasKey && (versions !== null || problem?.id === 'apple-agreement')
}

function readAppStoreStatus(record: JsonRecord): AppStoreStatus {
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
    // The service may send an empty list beside Apple's complaint.
    versions: problem && versions.length === 0 ? null : configured ? versions : [],
  }
}
