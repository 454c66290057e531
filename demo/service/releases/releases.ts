import { randomUUID } from 'node:crypto'
import type { App, Apps, Platform } from '../apps'
import type { Designs } from '../design/designs'
import { HttpError } from '../http-error'
import type { Notifications } from '../notifications'
import type { StateFolder } from '../state-folder'
import type { Stores } from '../stores'
import { notifyAboutJob } from './announcements'
import type { RequestedFailures } from './failures'
import { createInitialJobs } from './initial-work'
import { getJobState, type JobKind, type JobState } from './stages'
import {
  type AnyJob,
  type Build,
  isPublicSubmission,
  type ReleaseJobs,
  type Review,
  type Submission,
  type Update,
} from './work'

const RUNNING_STATUSES = ['QUEUED', 'PENDING', 'BUILDING', 'SUBMITTING', 'PUBLISHING']

export type Releases = ReturnType<typeof openReleases>

interface Context {
  folder: StateFolder
  apps: Apps
  stores: Stores
  designs: Designs
  notifications: Notifications
  failures: RequestedFailures
  /** Returns why the App Store or Google Play would reject a build of the app now; null if it would be accepted. */
  getSubmissionError: (platform: Platform, app: App) => string | null
  now: () => number
}

/** Manages builds, store submissions, reviews and updates. Once started, they progress with the clock. */
export function openReleases(context: Context) {
  const { folder, apps, stores, designs, notifications, failures, getSubmissionError, now } = context
  const jobs = folder.saved<ReleaseJobs>('work', () => createInitialJobs(apps, now()))
  const getTimestamp = () => new Date(now()).toISOString()

  const createJob = <Kind extends JobKind>(kind: Kind) => {
    const failure = failures.take(kind)
    return { id: randomUUID(), kind, startedAt: getTimestamp(), failure, cancelledAt: null, settled: false }
  }

  const reviewOf = ({ id }: Submission) => jobs.value.reviews.find(({ submissionId }) => submissionId === id)

  /** Returns the state of a job. For a submission that has been reviewed, this is the result of the review. */
  const state = (job: AnyJob): JobState => {
    const jobState = getJobState(job, now())
    if (job.kind !== 'submission' || jobState.status !== 'SUBMITTED') return jobState
    if (job.trackName === 'internal') return { ...jobState, status: 'APPROVED' }
    const review = reviewOf(job)
    const reviewState = review && getJobState(review, now())
    if (!reviewState?.completedAt) return jobState
    const { completedAt, status } = reviewState
    return { ...jobState, completedAt, status: status === 'FAILED' ? 'REJECTED' : 'APPROVED' }
  }

  const platformOf = (job: AnyJob): Platform => {
    // An update is for both platforms. The value doesn't matter, because its notification mentions none.
    if (job.kind === 'update') return 'IOS'
    if (job.kind !== 'review') return job.platform
    return jobs.value.submissions.find(({ id }) => id === job.submissionId)?.platform ?? 'IOS'
  }
  const isRunning = (job: AnyJob) => RUNNING_STATUSES.includes(state(job).status)
  const ofApp = <T extends { appId: string }>(list: T[], appId: string) => list.filter((entry) => entry.appId === appId)
  /** Whether the store is still receiving a build of this app. It accepts only one at a time. */
  const isSending = ({ appId, platform }: Build) =>
    ofApp(jobs.value.submissions, appId).some((submission) => submission.platform === platform && isRunning(submission))

  const createSubmission = (build: Build, trackName: string | null) => {
    const { id: buildId, appId, platform } = build
    const job = createJob('submission')
    const failure = job.failure ?? getSubmissionError(platform, apps.find(appId))
    const submission: Submission = { ...job, failure, appId, buildId, platform, trackName }
    jobs.value.submissions.unshift(submission)
    return submission
  }

  /** Continues after a successful job: starts the review of a submission, or publishes the design of an update. */
  const startFollowUp = (job: AnyJob, completedAt: string) => {
    if (job.kind === 'submission' && job.trackName !== 'internal') {
      const { id: submissionId, appId } = job
      jobs.value.reviews.unshift({ ...createJob('review'), startedAt: completedAt, appId, submissionId })
    }
    if (job.kind === 'update') {
      const store = stores.find(apps.find(job.appId).storeId)
      if (store) designs.publish(store, job.design, completedAt)
    }
  }

  /** Processes the jobs that have ended since the last call: notifies the merchant and starts any follow-up jobs. */
  const catchUp = (): ReleaseJobs => {
    const { builds, submissions, reviews, updates } = jobs.value
    const endedJobs = [...builds, ...submissions, ...reviews, ...updates].filter(
      (job) => !job.settled && getJobState(job, now()).completedAt !== null,
    )
    for (const job of endedJobs) {
      job.settled = true
      const { status, completedAt } = getJobState(job, now())
      if (status === 'CANCELLED') continue
      const failed = status === 'FAILED'
      const createdAt = completedAt ?? getTimestamp()
      notifyAboutJob(notifications, job, apps.find(job.appId), { failed, platform: platformOf(job), createdAt })
      if (!failed) startFollowUp(job, createdAt)
    }
    // Submits the oldest finished build, unless the store is still receiving another one.
    const buildToSubmit = builds.findLast((build) => build.autoSubmit && state(build).status === 'SUCCESS')
    const canSubmit = buildToSubmit && !isSending(buildToSubmit)
    if (canSubmit) {
      buildToSubmit.autoSubmit = false
      createSubmission(buildToSubmit, null)
    }
    if (endedJobs.length === 0 && !canSubmit) return jobs.value
    jobs.save()
    // Runs again, since a review that was just started may already have ended.
    return catchUp()
  }

  /** Returns the version for the next build: increased if customers have the last version, otherwise unchanged. */
  const getNextVersion = (app: App): string => {
    const [lastBuild] = ofApp(jobs.value.builds, app.id)
    if (!lastBuild) return '1.0.0'
    const isReleased = ofApp(jobs.value.submissions, app.id).some((submission) => {
      const build = jobs.value.builds.find(({ id }) => id === submission.buildId)
      return (
        build?.versionName === lastBuild.versionName &&
        isPublicSubmission(submission) &&
        state(submission).status === 'APPROVED'
      )
    })
    return isReleased
      ? lastBuild.versionName.replace(/\d+$/, (patch) => String(Number(patch) + 1))
      : lastBuild.versionName
  }

  return {
    state,
    isRunning,
    isSending,
    catchUp,
    builds: (appId: string) => ofApp(catchUp().builds, appId),
    submissions: (appId: string) => ofApp(catchUp().submissions, appId),
    updates: (appId: string) => ofApp(catchUp().updates, appId),
    reviewOf,

    /** Starts a build for each platform, all with the same version. */
    startBuilds(app: App, platforms: Platform[], options: { profile: string; autoSubmit: boolean }): Build[] {
      const earlierBuilds = ofApp(catchUp().builds, app.id)
      const versionName = getNextVersion(app)
      const builds = platforms.map((platform): Build => {
        const last = earlierBuilds.find((build) => build.platform === platform)
        const versionCode = (last?.versionCode ?? 0) + 1
        const autoSubmit = options.autoSubmit && platform === 'IOS'
        return { ...createJob('build'), appId: app.id, platform, ...options, autoSubmit, versionName, versionCode }
      })
      jobs.value.builds.unshift(...builds)
      jobs.save()
      return builds
    },

    submit(build: Build, trackName: string | null): Submission {
      const submission = createSubmission(build, trackName)
      jobs.save()
      return submission
    },

    sendUpdate(app: App, message: string): Update {
      const store = stores.find(app.storeId)
      if (!store) throw new HttpError(404, 'This store does not exist.', 'STORE_NOT_FOUND')
      const update: Update = { ...createJob('update'), appId: app.id, message, design: designs.prepareUpdate(store) }
      jobs.value.updates.unshift(update)
      jobs.save()
      return update
    },

    cancel(job: AnyJob): void {
      if (!isRunning(job)) throw new HttpError(409, 'This has ended already.', 'ALREADY_ENDED')
      job.cancelledAt = getTimestamp()
      jobs.save()
    },

    /** Ends all running builds, submissions and updates immediately, with the result they would have had anyway. */
    hurry(): void {
      const { builds, submissions, updates } = catchUp()
      for (const job of [...builds, ...submissions, ...updates]) if (isRunning(job)) job.endedAt = getTimestamp()
      catchUp()
    },

    /** Ends a review early. `refusal` is the reason for rejecting the build; null approves it. */
    decide(review: Review, refusal: string | null): void {
      if (getJobState(review, now()).completedAt)
        throw new HttpError(409, 'This review has ended already.', 'ALREADY_ENDED')
      Object.assign(review, { failure: refusal, endedAt: getTimestamp() })
      jobs.save()
    },
  }
}
