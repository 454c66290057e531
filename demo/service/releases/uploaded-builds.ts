import type { Platform } from '../apps'
import type { Service } from '../service'
import type { Build, Submission } from './work'

const ARRIVED = ['SUBMITTED', 'APPROVED', 'REJECTED']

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
    if (submission.platform !== platform || !build || !ARRIVED.includes(status)) return []
    const review = releases.reviewOf(submission)
    const stage = review && releases.state(review).status
    return [
      {
        submission,
        build,
        at: review?.startedAt ?? completedAt ?? '',
        review: stage === 'WAITING' || stage === 'IN_REVIEW' ? stage : stage === 'FAILED' ? 'REJECTED' : 'APPROVED',
        refusal: review?.failure ?? null,
      },
    ]
  })
}

/** Keeps only the newest build for each name that `nameOf` returns, such as a version or a track. */
export const keepNewestPerName = (arrivals: UploadedBuild[], nameOf: (arrival: UploadedBuild) => unknown) =>
  arrivals.filter((one, index) => arrivals.findIndex((other) => nameOf(other) === nameOf(one)) === index)
