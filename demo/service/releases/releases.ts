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
import { getJobState, type Job, type JobKind, type JobState } from './stages'
import {
  type AnyJob,
  type Build,
  isPublicSubmission,
  type ReleaseJobs,
  type Review,
  type Submission,
  type Update,
} from './work'

const RUNNING = ['QUEUED', 'PENDING', 'BUILDING', 'SUBMITTING', 'PUBLISHING']

export type Releases = ReturnType<typeof openReleases>

interface Context {
  folder: StateFolder
  apps: Apps
  stores: Stores
  designs: Designs
  notifications: Notifications
  failures: RequestedFailures
  /** Returns why the App Store or Google Play would reject a build of the app now; null if it would be accepted. */
  storeRefusal: (platform: Platform, app: App) => string | null
  now: () => number
}

/** Manages builds, store submissions, reviews and updates. Once started, they progress with the clock. */
export function openReleases(context: Context) {
  const { folder, apps, stores, designs, notifications, failures, storeRefusal, now } = context
  const work = folder.saved<ReleaseJobs>('work', () => createInitialJobs(apps, now()))
  const at = () => new Date(now()).toISOString()

  const newJob = <Kind extends JobKind>(kind: Kind) => {
    const failure = failures.take(kind)
    return { id: randomUUID(), kind, startedAt: at(), failure, cancelledAt: null, settled: false }
  }

  const reviewOf = ({ id }: Submission) => work.value.reviews.find(({ submissionId }) => submissionId === id)

  /** Returns the state of a job. For a submission that has been reviewed, this is the result of the review. */
  const state = (job: Job | Submission): JobState => {
    const own = getJobState(job, now())
    if (!('trackName' in job) || own.status !== 'SUBMITTED') return own
    if (job.trackName === 'internal') return { ...own, status: 'APPROVED' }
    const review = reviewOf(job)
    const { completedAt = null, status } = review ? getJobState(review, now()) : {}
    return completedAt ? { ...own, completedAt, status: status === 'FAILED' ? 'REJECTED' : 'APPROVED' } : own
  }
  /**
   * Returns the platform of a job. For an update, which is for both platforms, the value doesn't matter: its
   * notification mentions none.
   */
  const platformOf = (job: AnyJob): Platform => {
    if ('platform' in job) return job.platform
    const id = 'submissionId' in job ? job.submissionId : null
    return work.value.submissions.find((submission) => submission.id === id)?.platform ?? 'IOS'
  }
  const isRunning = (job: Job) => RUNNING.includes(state(job).status)
  const ofApp = <T extends { appId: string }>(list: T[], appId: string) => list.filter((entry) => entry.appId === appId)
  /** Whether the store is still receiving a build of this app. It accepts only one at a time. */
  const isSending = ({ appId, platform }: Build) =>
    ofApp(work.value.submissions, appId).some((sent) => sent.platform === platform && isRunning(sent))

  const submit = (build: Build, trackName: string | null) => {
    const { id: buildId, appId, platform } = build
    const job = newJob('submission')
    const failure = job.failure ?? storeRefusal(platform, apps.find(appId))
    const submission: Submission = { ...job, failure, appId, buildId, platform, trackName }
    work.value.submissions.unshift(submission)
    return submission
  }

  /** Continues after a successful job: starts the review of a submission, or publishes the design of an update. */
  const follow = (job: AnyJob, completedAt: string) => {
    if ('trackName' in job && job.trackName !== 'internal') {
      const { id: submissionId, appId } = job
      work.value.reviews.unshift({ ...newJob('review'), startedAt: completedAt, appId, submissionId })
    }
    const store = stores.find(apps.find(job.appId).storeId)
    if ('design' in job && store) designs.publish(store, job.design, completedAt)
  }

  /** Processes the jobs that have ended since the last call: notifies the merchant and starts any follow-up jobs. */
  const catchUp = (): ReleaseJobs => {
    const { builds, submissions, reviews, updates } = work.value
    const ended = [...builds, ...submissions, ...reviews, ...updates].filter(
      (job) => !job.settled && getJobState(job, now()).completedAt !== null,
    )
    for (const job of ended) {
      job.settled = true
      const { status, completedAt } = getJobState(job, now())
      if (status === 'CANCELLED') continue
      const failed = status === 'FAILED'
      const platform = platformOf(job)
      notifyAboutJob(notifications, job, apps.find(job.appId), { failed, platform, createdAt: completedAt ?? at() })
      if (!failed) follow(job, completedAt ?? at())
    }
    // Submits the oldest finished build, unless the store is still receiving another one.
    const next = builds.findLast((build) => build.autoSubmit && state(build).status === 'SUCCESS')
    const canSubmit = next && !isSending(next)
    if (canSubmit) {
      next.autoSubmit = false
      submit(next, null)
    }
    if (ended.length === 0 && !canSubmit) return work.value
    work.save()
    // Runs again, since a review that was just started may already have ended.
    return catchUp()
  }

  /** Returns the version for the next build: increased if customers have the last version, otherwise unchanged. */
  const nextVersion = (app: App): string => {
    const [last] = ofApp(work.value.builds, app.id)
    if (!last) return '1.0.0'
    const isOut = ofApp(work.value.submissions, app.id).some((submission) => {
      const build = work.value.builds.find(({ id }) => id === submission.buildId)
      return (
        build?.versionName === last.versionName &&
        isPublicSubmission(submission) &&
        state(submission).status === 'APPROVED'
      )
    })
    return isOut ? last.versionName.replace(/\d+$/, (patch) => String(Number(patch) + 1)) : last.versionName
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
      const before = ofApp(catchUp().builds, app.id)
      const versionName = nextVersion(app)
      const builds = platforms.map((platform): Build => {
        const last = before.find((build) => build.platform === platform)
        const versionCode = (last?.versionCode ?? 0) + 1
        const autoSubmit = options.autoSubmit && platform === 'IOS'
        return { ...newJob('build'), appId: app.id, platform, ...options, autoSubmit, versionName, versionCode }
      })
      work.value.builds.unshift(...builds)
      work.save()
      return builds
    },

    submit(build: Build, trackName: string | null): Submission {
      const submission = submit(build, trackName)
      work.save()
      return submission
    },

    sendUpdate(app: App, message: string): Update {
      const store = stores.find(app.storeId)
      if (!store) throw new HttpError(404, 'This store does not exist.', 'STORE_NOT_FOUND')
      const update: Update = { ...newJob('update'), appId: app.id, message, design: designs.prepareUpdate(store) }
      work.value.updates.unshift(update)
      work.save()
      return update
    },

    cancel(job: Job): void {
      if (!isRunning(job)) throw new HttpError(409, 'This has ended already.', 'ALREADY_ENDED')
      job.cancelledAt = at()
      work.save()
    },

    /** Ends all running builds, submissions and updates immediately, with the result they would have had anyway. */
    hurry(): void {
      const { builds, submissions, updates } = catchUp()
      for (const job of [...builds, ...submissions, ...updates]) if (isRunning(job)) job.endedAt = at()
      catchUp()
    },

    /** Ends a review early. `refusal` is the reason for rejecting the build; null approves it. */
    decide(review: Review, refusal: string | null): void {
      if (getJobState(review, now()).completedAt)
        throw new HttpError(409, 'This review has ended already.', 'ALREADY_ENDED')
      Object.assign(review, { failure: refusal, endedAt: at() })
      work.save()
    },
  }
}
