import { randomUUID } from 'node:crypto'
import type { App, Apps } from '../apps'
import type { Designs } from '../design/designs'
import type { Notifications } from '../notifications'
import { Refusal } from '../refusal'
import type { StateFolder } from '../state-folder'
import { FERN_AND_LOOM, OTTERLING, type Stores } from '../stores'
import { type Job, type JobKind, jobState } from './stages'

export type Platform = 'IOS' | 'ANDROID'

export interface Build extends Job {
  id: string
  appId: string
  platform: Platform
  profile: string
  versionName: string
  versionCode: number
  /** Sends a finished iPhone build on by itself. */
  autoSubmit: boolean
  /** Whether its end was announced. */
  settled: boolean
}

export interface Submission extends Job {
  id: string
  appId: string
  buildId: string
  platform: Platform
  trackName: string | null
  settled: boolean
}

export interface Update extends Job {
  id: string
  appId: string
  message: string
  design: number
  settled: boolean
}

interface Work {
  builds: Build[]
  submissions: Submission[]
  updates: Update[]
}

const DAY_MS = 86_400_000
const RUNNING = ['QUEUED', 'PENDING', 'BUILDING', 'SUBMITTING', 'PUBLISHING']

export type Releases = ReturnType<typeof openReleases>

interface Context {
  folder: StateFolder
  apps: Apps
  stores: Stores
  designs: Designs
  notifications: Notifications
  now: () => number
}

/** Builds, store submissions and updates: started here, and then carried on by the clock. */
export function openReleases({ folder, apps, stores, designs, notifications, now }: Context) {
  const work = folder.saved<Work>('releases', () => beginning(apps, now()))
  const failures = new Map<JobKind, string>()
  const at = () => new Date(now()).toISOString()

  const newJob = <Kind extends JobKind>(kind: Kind) => {
    const failure = failures.get(kind) ?? null
    failures.delete(kind)
    return { id: randomUUID(), kind, startedAt: at(), failure, cancelledAt: null, settled: false }
  }

  const submit = (build: Build, trackName: string | null) => {
    const { id: buildId, appId, platform } = build
    const submission: Submission = { ...newJob('submission'), appId, buildId, platform, trackName }
    work.value.submissions.unshift(submission)
    return submission
  }

  /** Announces what has ended since the last look, and starts what follows from it. */
  const catchUp = () => {
    const { builds, submissions, updates } = work.value
    const ended = [...builds, ...submissions, ...updates].filter(
      (job) => !job.settled && jobState(job, now()).completedAt !== null,
    )
    for (const job of ended) {
      job.settled = true
      const { status, completedAt } = jobState(job, now())
      if (status === 'CANCELLED') continue
      const app = apps.find(job.appId)
      announce(notifications, job, app, { failed: status === 'FAILED', createdAt: completedAt ?? at() })
      if (status === 'FAILED') continue
      if ('autoSubmit' in job && job.autoSubmit && job.platform === 'IOS') submit(job, null)
      const store = stores.find(app.storeId)
      if ('design' in job && store) designs.publish(store, job.design, completedAt ?? at())
    }
    if (ended.length > 0) work.save()
    return work.value
  }

  const ofApp = <T extends { appId: string }>(list: T[], appId: string) => list.filter((entry) => entry.appId === appId)
  const isRunning = (job: Job) => RUNNING.includes(jobState(job, now()).status)

  return {
    state: (job: Job) => jobState(job, now()),
    isRunning,
    catchUp,
    builds: (appId: string) => ofApp(catchUp().builds, appId),
    submissions: (appId: string) => ofApp(catchUp().submissions, appId),
    updates: (appId: string) => ofApp(catchUp().updates, appId),

    /** The next job of that kind ends with this failure. */
    failNext: (kind: JobKind, failure: string) => void failures.set(kind, failure),

    startBuild(app: App, platform: Platform, options: { profile: string; autoSubmit: boolean }): Build {
      const last = ofApp(catchUp().builds, app.id)[0]
      const build: Build = {
        ...newJob('build'),
        appId: app.id,
        platform,
        ...options,
        versionName: last?.versionName ?? '1.0.0',
        versionCode: (last?.versionCode ?? 0) + 1,
      }
      work.value.builds.unshift(build)
      work.save()
      return build
    },

    submit(build: Build, trackName: string | null): Submission {
      const submission = submit(build, trackName)
      work.save()
      return submission
    },

    sendUpdate(app: App, message: string): Update {
      const store = stores.find(app.storeId)
      if (!store) throw new Refusal(404, 'This store does not exist.', 'STORE_NOT_FOUND')
      const update: Update = { ...newJob('update'), appId: app.id, message, design: designs.prepareUpdate(store) }
      work.value.updates.unshift(update)
      work.save()
      return update
    },

    cancel(job: Job): void {
      if (!isRunning(job)) throw new Refusal(409, 'This has ended already.', 'ALREADY_ENDED')
      job.cancelledAt = at()
      work.save()
    },
  }
}

const ANNOUNCEMENTS = {
  build: { type: 'BUILD', done: 'Your build is ready', failed: 'Your build failed' },
  submission: { type: 'SUBMISSION', done: 'Your app was sent to the store', failed: 'Sending your app failed' },
  update: { type: 'OTA', done: 'Your update reached your customers', failed: 'Your update failed' },
} satisfies Record<JobKind, { type: string; done: string; failed: string }>

function announce(
  notifications: Notifications,
  job: Build | Submission | Update,
  app: App,
  { failed, createdAt }: { failed: boolean; createdAt: string },
) {
  const { type, done, failed: failedTitle } = ANNOUNCEMENTS[job.kind]
  const ending = failed ? 'FAILED' : job.kind === 'update' ? 'PUBLISHED' : 'SUCCESS'
  notifications.add(app.storeId, {
    type: `${type}_${ending}`,
    title: failed ? failedTitle : done,
    message: job.failure ?? app.appName,
    createdAt,
    appId: app.id,
    ...(job.kind === 'build' && { buildId: job.id }),
    ...(job.kind === 'update' && { otaUpdateId: job.id }),
  })
}

/** What the stores with a live app have behind them. */
function beginning(apps: Apps, now: number): Work {
  const past = (kind: JobKind, days: number, failure: string | null = null) => ({
    id: randomUUID(),
    kind,
    startedAt: new Date(now - days * DAY_MS).toISOString(),
    failure,
    cancelledAt: null,
    settled: true,
  })
  const work: Work = { builds: [], submissions: [], updates: [] }
  for (const storeId of [FERN_AND_LOOM, OTTERLING]) {
    const appId = apps.ofStore(storeId)?.id ?? ''
    const build = (platform: Platform, days: number, versionCode: number, failure?: string): Build => {
      const versionName = versionCode > 10 ? '1.4.0' : '1.3.2'
      return {
        ...past('build', days, failure),
        appId,
        platform,
        profile: 'production',
        versionName,
        versionCode,
        autoSubmit: false,
      }
    }
    const [ios, android] = [build('IOS', 9, 12), build('ANDROID', 9.1, 12)]
    const late = 'The app icon has a transparent background, which Apple does not accept.'
    work.builds.push(ios, android, build('IOS', 9.4, 11, late), build('IOS', 41, 10), build('ANDROID', 41.1, 10))
    work.submissions.push(
      { ...past('submission', 8.9), appId, buildId: ios.id, platform: 'IOS', trackName: null },
      { ...past('submission', 8.8), appId, buildId: android.id, platform: 'ANDROID', trackName: 'production' },
    )
    work.updates.push({ ...past('update', 6), appId, message: 'New season on the home page', design: 1 })
  }
  return work
}
