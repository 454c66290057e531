import type { App, Platform } from '../apps'
import type { Notifications } from '../notifications'
import type { JobKind } from './stages'
import type { AnyJob } from './work'

/**
 * Types and titles of the notifications about jobs. `{device}` and `{store}` are replaced with names from
 * `PLATFORM_WORDS`.
 */
const ANNOUNCEMENTS = {
  build: {
    done: ['BUILD_SUCCESS', 'Your {device} build is ready'],
    failed: ['BUILD_FAILED', 'Your {device} build failed'],
  },
  submission: {
    done: ['SUBMISSION_SUCCESS', 'Your app was sent to {store}'],
    failed: ['SUBMISSION_FAILED', 'Sending your app to {store} failed'],
  },
  review: {
    done: ['SUBMISSION_REVIEW_SUCCESS', 'New version approved by {store}'],
    failed: ['SUBMISSION_REVIEW_FAILED', 'New version refused by {store}'],
  },
  update: {
    done: ['OTA_PUBLISHED', 'Your update reached your customers'],
    failed: ['OTA_FAILED', 'Your update failed'],
  },
} satisfies Record<JobKind, Record<'done' | 'failed', [type: string, title: string]>>

const PLATFORM_WORDS = {
  IOS: { device: 'iPhone', store: 'the App Store' },
  ANDROID: { device: 'Android', store: 'Google Play' },
} satisfies Record<Platform, Record<'device' | 'store', string>>

/** Adds a notification about the result of a job, such as a finished build. */
export function notifyAboutJob(
  notifications: Notifications,
  job: AnyJob,
  app: App,
  { failed, platform, createdAt }: { failed: boolean; platform: Platform; createdAt: string },
) {
  const [type, title] = ANNOUNCEMENTS[job.kind][failed ? 'failed' : 'done']
  const { device, store } = PLATFORM_WORDS[platform]
  notifications.add(app.storeId, {
    type,
    title: title.replace('{device}', device).replace('{store}', store),
    message: job.failure ? `${app.appName}: ${job.failure}` : [app.appName, versionOf(job)].filter(Boolean).join(' · '),
    createdAt,
    appId: app.id,
    ...(job.kind === 'build' && { buildId: job.id }),
    ...(job.kind === 'update' && { otaUpdateId: job.id }),
  })
}

/** Returns the version of a build, which distinguishes it from other builds of the same day; false for other jobs. */
const versionOf = (job: AnyJob) => 'versionName' in job && `v${job.versionName} (${job.versionCode})`
