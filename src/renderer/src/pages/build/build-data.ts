import { isRunningBuildStatus } from '#shared/builds'
import {
  getResponseRecords,
  isRecord,
  type JsonRecord,
  listOrEmpty,
  nonEmptyStringOrNull,
  recordOrEmpty,
  toComparableText,
} from '#shared/records'
import type { Result } from '#shared/result'
import { addListItemOnce, createCachedQuery, fetchFromService, verifyChange } from '#window/data'
import { parseStoreApp, type StoreApp } from '#window/status'
import { type BuildRecord, parseBuild } from '../../builds/build-record'

const MAX_BUILDS = 100

export interface BuildQuota {
  /** Whether an Expo account is connected. */
  connected: boolean
  /** Monthly builds of the Expo plan for each platform; null if unknown. */
  android: QuotaUsage | null
  ios: QuotaUsage | null
}

export interface QuotaUsage {
  limit: number
  used: number
}

export const countBuildsLeft = ({ limit, used }: QuotaUsage): number => Math.max(0, limit - used)

/** Whether the service can build the app, and what is missing. */
export interface BuildReadiness {
  ready: boolean
  issues: string[]
  /** The code of each issue, at the same index; null if the service sent no codes. */
  codes: unknown[] | null
  hasSuccessfulBuild: boolean
  appleAgreement: { message: string | null; url: string | null } | null
  /** Whether push notifications are set up on each platform; null if unknown. */
  push: { ios: boolean; android: boolean } | null
  /** Whether the service can submit builds to each platform; null if unknown. */
  sending: { ios: boolean; android: boolean } | null
  isSplashMissing: boolean
  warnings: string[]
}

/** An app with its builds, by app id. */
export const appWithBuildsQuery = createCachedQuery(fetchAppWithBuilds)

async function fetchAppWithBuilds(appId: string): Promise<StoreApp> {
  const app = await fetchFromService(`/apps/${appId}`)
  if (!isRecord(app)) throw new Error('The response contains no app.')
  return parseStoreApp(app)
}

export const buildsQuery = createCachedQuery(fetchBuilds)

async function fetchBuilds(appId: string): Promise<BuildRecord[]> {
  const response = await fetchFromService(`/builds?appId=${appId}&limit=${MAX_BUILDS}`)
  return getResponseRecords(response, 'builds').map(parseBuild)
}

export const buildQuotasQuery = createCachedQuery(fetchQuota)

async function fetchQuota(appId: string): Promise<BuildQuota> {
  const response = recordOrEmpty(await fetchFromService(`/apps/${appId}/expo-build-quota`))
  const { android, ios } = recordOrEmpty(recordOrEmpty(response.builds).platformBreakdown)
  return { connected: response.connected !== false, android: parseQuotaUsage(android), ios: parseQuotaUsage(ios) }
}

/** Ids of apps whose next readiness check must bypass the service's cache. */
const uncachedChecks = new Set<string>()

export const buildReadinessQuery = createCachedQuery(fetchReadiness)

async function fetchReadiness(appId: string): Promise<BuildReadiness> {
  const query = uncachedChecks.delete(appId) ? '?fresh=1' : ''
  return parseReadiness(recordOrEmpty(await fetchFromService(`/apps/${appId}/build-readiness${query}`)))
}

/** Checks again what prevents a build. */
export function recheckBuildReadiness(appId: string): Promise<void> {
  uncachedChecks.add(appId)
  return buildReadinessQuery.refresh(appId)
}

interface BuildRequest {
  appId: string
  platform: string
  profile: string
  autoSubmit?: boolean
  skipPushNotifications?: true
}

/** Starts a build. If the response is lost, checks whether the build has started. */
export function startBuild(request: BuildRequest): Promise<Result<unknown>> {
  const matchesRequest = ({ platform, profile }: BuildRecord) =>
    (request.platform === 'ALL' || request.platform === platform) && (profile ?? 'production') === request.profile
  return addListItemOnce(
    '/builds/trigger',
    { ...request },
    {
      list: () => fetchBuilds(request.appId),
      shown: buildsQuery.getCached(request.appId),
      getTime: ({ startedAt }) => startedAt,
      pick: (added) => {
        const startedBuilds = added.filter(matchesRequest)
        // The same format as the lost response.
        return startedBuilds.length > 0 ? { builds: startedBuilds } : null
      },
      hasFinished: ({ status }) => !isRunningBuildStatus(status),
    },
  )
}

/** Cancels a build. If the response is lost, checks whether the build has ended. */
export function cancelBuild(appId: string, buildId: string): Promise<Result<unknown>> {
  return verifyChange(window.tessly.api.post(`/builds/${buildId}/cancel`), async () => {
    const builds = await fetchBuilds(appId)
    const build = builds.find(({ id }) => id === buildId)
    return build && !isRunningBuildStatus(build.status) ? build : null
  })
}

/** Sorts builds by start time, newest first. Builds with the same time keep the service's order. */
export function sortBuilds(builds: readonly BuildRecord[]): BuildRecord[] {
  const startMs = ({ startedAt }: BuildRecord) => Date.parse(startedAt ?? '') || 0
  return builds.toSorted((a, b) => startMs(b) - startMs(a))
}

/** Returns the file type of a build; null until there is a file. */
export function artifactType({ artifactUrl, status, platform, profile }: BuildRecord): 'APK' | 'AAB' | 'IPA' | null {
  const extension = /\.(apk|aab|ipa)(\?|$)/i.exec(artifactUrl ?? '')?.[1]?.toUpperCase()
  if (extension) return extension as 'APK' | 'AAB' | 'IPA'
  if (status !== 'SUCCESS') return null
  if (platform === 'IOS') return 'IPA'
  return profile === 'production-apk' ? 'APK' : 'AAB'
}

function parseQuotaUsage(record: unknown): QuotaUsage | null {
  if (!isRecord(record) || typeof record.limit !== 'number') return null
  return { limit: record.limit, used: typeof record.value === 'number' ? record.value : 0 }
}

function parseReadiness(response: JsonRecord): BuildReadiness {
  const agreement = recordOrEmpty(response.appleAgreement)
  const assets = recordOrEmpty(response.assets)
  return {
    ready: response.ready === true,
    issues: listOrEmpty(response.issues).map(toComparableText),
    codes: Array.isArray(response.issuesCodes) ? response.issuesCodes : null,
    hasSuccessfulBuild: response.hasSuccessfulBuild === true,
    appleAgreement: agreement.pending
      ? { message: nonEmptyStringOrNull(agreement.message), url: nonEmptyStringOrNull(agreement.agreementsUrl) }
      : null,
    push: parsePlatformFlags(response.notificationCredentials, 'apnsConfigured', 'fcmConfigured'),
    sending: parsePlatformFlags(response.storeCredentials, 'appStoreConfigured', 'playStoreConfigured'),
    isSplashMissing: Boolean(assets.appIcon) && !assets.splashScreen,
    warnings: listOrEmpty(response.warnings).map(toComparableText).filter(Boolean),
  }
}

function parsePlatformFlags(record: unknown, ios: string, android: string) {
  return isRecord(record) ? { ios: Boolean(record[ios]), android: Boolean(record[android]) } : null
}

/** Returns the platforms that the service skipped, with the reasons, such as "IOS: no key". */
export function parseSkippedPlatforms(response: unknown): string[] {
  return listOrEmpty(recordOrEmpty(response).skipped)
    .map((item) => {
      const parts = isRecord(item) ? [item.platform, item.reason] : [item]
      return parts.map(toComparableText).filter(Boolean).join(': ')
    })
    .filter(Boolean)
}
