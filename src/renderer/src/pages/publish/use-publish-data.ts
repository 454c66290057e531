import { useCachedQuery } from '#window/data'
import { isSubmissionAtStage, type Submission, submissionsQuery } from '#window/release'
import { type AppStoreStatus, appStoreStatusQuery } from '#window/status'
import { isInAppleReview } from './apple-states'
import { appBuildsQuery, googlePlaySetupQuery, playCredentialsQuery } from './publish-data'

const SENDING_POLL_MS = 10_000
const REVIEW_POLL_MS = 60_000

/** Loads all data of the Publish page, and polls it while something is in progress. */
export function usePublishData(appId: string) {
  const builds = useCachedQuery(appBuildsQuery, appId)
  const sent = useCachedQuery(submissionsQuery, appId, {
    everyMs: ({ value }) =>
      value?.some(({ status }) => isSubmissionAtStage(status, 'sending')) ? SENDING_POLL_MS : null,
  })
  const asc = useCachedQuery(appStoreStatusQuery, appId, {
    everyMs: ({ value }) => (isWaitingForApple(value, sent.value) ? REVIEW_POLL_MS : null),
  })
  const play = useCachedQuery(googlePlaySetupQuery, appId)
  const creds = useCachedQuery(playCredentialsQuery, appId)

  return {
    builds,
    sent,
    asc,
    play,
    creds,
    reloadSubmissions: () => submissionsQuery.refresh(appId),
    reloadAppleStatus: () => appStoreStatusQuery.refresh(appId),
    reloadPlayStatus: async () => {
      await Promise.all([googlePlaySetupQuery.refresh(appId), playCredentialsQuery.refresh(appId)])
    },
  }
}

/** Whether Apple is reviewing a version, or has received a build that it doesn't list yet. */
function isWaitingForApple(asc: AppStoreStatus | null, sent: Submission[] | null): boolean {
  const versions = asc?.versions ?? []
  if (asc?.configured && versions.some(({ state }) => isInAppleReview(state))) return true
  if (versions.length > 0) return false
  return sent?.some(({ platform, status }) => platform === 'IOS' && status === 'SUBMITTED') ?? false
}
