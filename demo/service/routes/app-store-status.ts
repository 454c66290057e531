import type { App } from '../apps'
import { AGREEMENT_DUE_MESSAGE, getKeyError } from '../releases/apple-accounts'
import { getMissingAppMessage } from '../releases/platform-accounts'
import { getUploadedBuilds, keepNewestPerName, type UploadedBuild } from '../releases/uploaded-builds'
import type { Route } from '../router'
import type { Service } from '../service'

const PROCESSING_MS = 20_000

export const appStoreStatusRoutes = (service: Service): Route[] => [
  {
    method: 'GET',
    path: '/api/apps/:appId/appstore-status',
    run: ({ account, params }) => getAppStoreStatus(service.apps.open(account, params.appId), service),
  },
]

/** Returns the app's versions and builds in the App Store, or why Apple provides none. */
function getAppStoreStatus(app: App, service: Service) {
  const { accountsOf, apple, now } = service
  const { answeredBuilds, keyId, record } = accountsOf(app).value.apple
  if (!keyId) return { configured: false, hasKey: false, reason: null }
  const appInfo = { hasKey: true, appleId: record?.appleId, bundleId: app.iosBundleIdentifier }
  const appleAccount = apple.ofApp(app).value
  // Checked on every request, because Apple may reject a key that it accepted before.
  const keyError = getKeyError(appleAccount, keyId)
  if (keyError) {
    // Like the real service, the error response contains empty lists, although the app may have versions and builds.
    return {
      configured: true,
      ...appInfo,
      status: 401,
      error: keyError,
      ...(record && { versions: [], builds: [] }),
    }
  }
  if (!record) return { configured: false, ...appInfo, reason: getMissingAppMessage(app) }

  const uploads = getUploadedBuilds(service, app.id, 'IOS')
  return {
    configured: true,
    ...appInfo,
    ...(appleAccount.isAgreementDue && { status: 403, error: AGREEMENT_DUE_MESSAGE }),
    versions: listVersions(uploads),
    builds: keepNewestPerName(uploads, ({ build }) => build.id).map((upload) => {
      const { at, build } = upload
      // Apple reviews a build only after the question about encryption was answered, so a reviewed build counts as
      // answered.
      const isReviewed = uploads.some((one) => one.build.id === build.id && one.review !== 'WAITING')
      const isAnswered = isReviewed || answeredBuilds.includes(build.id)
      return formatBuild(upload, { ageMs: now() - Date.parse(at), isAnswered })
    }),
  }
}

function listVersions(uploads: UploadedBuild[]) {
  const approvedUploads = uploads.filter(({ review }) => review === 'APPROVED')
  const approvedVersions = approvedUploads.map(({ build }) => build.versionName)
  // An approved version stays on sale, even if the same version is submitted again.
  const relevantUploads = uploads.filter(
    ({ build, review }) => review === 'APPROVED' || !approvedVersions.includes(build.versionName),
  )
  const versions = keepNewestPerName(relevantUploads, ({ build }) => build.versionName)
  const newestLive = versions.find(({ review }) => review === 'APPROVED')
  return versions.map((version) => ({
    state: version.review === 'APPROVED' && version !== newestLive ? REPLACED_STATE : VERSION_STATES[version.review],
    versionString: version.build.versionName,
    buildNumber: String(version.build.versionCode),
  }))
}

/** Formats a build like TestFlight. `isAnswered` is whether Apple's question about encryption was answered. */
function formatBuild({ at, build }: UploadedBuild, { ageMs, isAnswered }: { ageMs: number; isAnswered: boolean }) {
  const blockerCode = ageMs < PROCESSING_MS ? 'PROCESSING' : isAnswered ? null : 'MISSING_EXPORT_COMPLIANCE'
  return {
    id: build.id,
    versionName: build.versionName,
    buildNumber: String(build.versionCode),
    uploadedDate: at,
    installable: blockerCode === null,
    expired: false,
    blocker: blockerCode && { code: blockerCode, detail: BLOCKERS[blockerCode], fixable: blockerCode !== 'PROCESSING' },
  }
}

const REPLACED_STATE = 'REPLACED_WITH_NEW_VERSION'

const VERSION_STATES = {
  WAITING: 'WAITING_FOR_REVIEW',
  IN_REVIEW: 'IN_REVIEW',
  APPROVED: 'READY_FOR_SALE',
  REJECTED: 'REJECTED',
} satisfies Record<UploadedBuild['review'], string>

const BLOCKERS = {
  PROCESSING: 'Apple is still reading the upload. This takes a few minutes.',
  MISSING_EXPORT_COMPLIANCE: 'Apple asks whether the app uses encryption of its own.',
}
