import type { Platform } from '../apps'
import type { Service } from '../service'
import { type Build, isPublicSubmission, type Submission } from './work'

const UPLOADED_STATUSES = ['SUBMITTED', 'APPROVED', 'REJECTED']

/** A build that was uploaded to the App Store or Google Play, with the state of its review. */
export interface UploadedBuild {
  submission: Submission
  build: Build
  at: string
  review: 'WAITING' | 'IN_REVIEW' | 'APPROVED' | 'REJECTED'
  refusal: string | null
}

/** Returns the builds of an app that were uploaded to the platform's store, newest first. */
export function getUploadedBuilds({ releases }: Service, appId: string, platform: Platform): UploadedBuild[] {
  return releases.submissions(appId).flatMap((submission): UploadedBuild[] => {
    const { status, completedAt } = releases.state(submission)
    const build = releases.builds(appId).find(({ id }) => id === submission.buildId)
    if (submission.platform !== platform || !build || !UPLOADED_STATUSES.includes(status)) return []
    const review = releases.reviewOf(submission)
    return [
      {
        submission,
        build,
        at: review?.startedAt ?? completedAt ?? '',
        review: getReviewStatus(review && releases.state(review).status),
        refusal: review?.failure ?? null,
      },
    ]
  })
}

/** Converts the status of a review job. Builds without a review, which are for internal testers, count as approved. */
function getReviewStatus(jobStatus: string | undefined): UploadedBuild['review'] {
  if (jobStatus === 'WAITING' || jobStatus === 'IN_REVIEW') return jobStatus
  return jobStatus === 'FAILED' ? 'REJECTED' : 'APPROVED'
}

/** Whether customers can install the app from Google Play. */
export const isLiveOnGooglePlay = (uploads: UploadedBuild[]) =>
  uploads.some(({ review, submission }) => review === 'APPROVED' && isPublicSubmission(submission))

/** Keeps only the newest build for each name that `nameOf` returns, such as a version or a track. */
export const keepNewestPerName = (uploads: UploadedBuild[], nameOf: (upload: UploadedBuild) => unknown) =>
  uploads.filter((one, index) => uploads.findIndex((other) => nameOf(other) === nameOf(one)) === index)
