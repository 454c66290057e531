import type { Service } from '../service'
import { getPreparationStatus } from './stages'
import type { Build, Submission } from './work'

/** Formats builds and submissions for the responses of the service. */
export function createReleaseFormatters({ origin, releases }: Pick<Service, 'origin' | 'releases'>) {
  const reasonOf = (submission: Submission, status: string) => {
    if (status === 'REJECTED') return releases.reviewOf(submission)?.failure
    return status === 'FAILED' ? submission.failure : null
  }

  return {
    build(build: Build) {
      const state = releases.state(build)
      const { status, completedAt } = state
      const easBuildId = getPreparationStatus(state).handedOffToEAS ? `eas-${build.id.slice(0, 8)}` : null
      return {
        id: build.id,
        appId: build.appId,
        platform: build.platform,
        profile: build.profile,
        status,
        versionName: build.versionName,
        versionCode: build.versionCode,
        appLanguage: 'en',
        triggeredAt: build.startedAt,
        createdAt: build.startedAt,
        completedAt,
        errorMessage: status === 'FAILED' ? build.failure : null,
        easBuildId,
        expoLogsUrl: easBuildId && `${origin}/expo/builds/${easBuildId}`,
        artifactUrl: status === 'SUCCESS' ? `${origin}/downloads/${build.id}.${getFileExtension(build)}` : null,
      }
    },

    submission(submission: Submission) {
      const { status, completedAt } = releases.state(submission)
      const build = releases.builds(submission.appId).find(({ id }) => id === submission.buildId)
      return {
        id: submission.id,
        appId: submission.appId,
        buildId: submission.buildId,
        platform: submission.platform,
        trackName: submission.trackName,
        status,
        triggeredAt: submission.startedAt,
        completedAt,
        errorMessage: reasonOf(submission, status),
        build: build && { versionName: build.versionName, versionCode: build.versionCode },
      }
    },
  }
}

export const isManuallyInstalled = ({ profile }: Build) => profile === 'production-apk'

/** Returns `ipa` for iPhone, `apk` for an Android app that is installed manually, and `aab` for Google Play. */
function getFileExtension(build: Build): 'ipa' | 'apk' | 'aab' {
  if (build.platform === 'IOS') return 'ipa'
  return isManuallyInstalled(build) ? 'apk' : 'aab'
}
