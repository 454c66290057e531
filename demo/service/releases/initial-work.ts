import { randomUUID } from 'node:crypto'
import { DAY_MS } from '#shared/durations'
import type { Apps, Platform } from '../apps'
import { FERN_AND_LOOM, OTTERLING } from '../stores'
import type { JobKind } from './stages'
import type { Build, ReleaseJobs, Submission } from './work'

/** Creates past builds, submissions, reviews and updates for the stores with a live app. */
export function createInitialJobs(apps: Apps, now: number): ReleaseJobs {
  const createPastJob = <Kind extends JobKind>(kind: Kind, days: number, failure: string | null = null) => ({
    id: randomUUID(),
    kind,
    startedAt: new Date(now - days * DAY_MS).toISOString(),
    failure,
    cancelledAt: null,
    settled: true,
  })
  const jobs: ReleaseJobs = { builds: [], submissions: [], reviews: [], updates: [] }
  for (const storeId of [FERN_AND_LOOM, OTTERLING]) {
    const appId = apps.ofStore(storeId)?.id ?? ''
    const createBuild = (platform: Platform, days: number, versionCode: number, failure?: string): Build => {
      const versionName = versionCode > 10 ? '1.4.0' : '1.3.2'
      return {
        ...createPastJob('build', days, failure),
        appId,
        platform,
        profile: 'production',
        versionName,
        versionCode,
        autoSubmit: false,
      }
    }
    const [ios, android] = [createBuild('IOS', 9, 12), createBuild('ANDROID', 9.1, 12)]
    const iconError = 'The app icon has a transparent background, which Apple does not accept.'
    jobs.builds.push(
      ios,
      android,
      createBuild('IOS', 9.4, 11, iconError),
      createBuild('IOS', 41, 10),
      createBuild('ANDROID', 41.1, 10),
    )
    const submissions: Submission[] = [
      { ...createPastJob('submission', 8.9), appId, buildId: ios.id, platform: 'IOS', trackName: null },
      { ...createPastJob('submission', 8.8), appId, buildId: android.id, platform: 'ANDROID', trackName: 'production' },
    ]
    jobs.submissions.push(...submissions)
    jobs.reviews.push(...submissions.map(({ id }) => ({ ...createPastJob('review', 8.7), appId, submissionId: id })))
    jobs.updates.push({ ...createPastJob('update', 6), appId, message: 'New season on the home page', design: 1 })
  }
  return jobs
}
