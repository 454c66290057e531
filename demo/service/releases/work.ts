import type { Platform } from '../apps'
import type { Job } from './stages'

export interface Build extends Job {
  kind: 'build'
  id: string
  appId: string
  platform: Platform
  profile: string
  versionName: string
  versionCode: number
  /** Whether a finished iPhone build is submitted automatically. */
  autoSubmit: boolean
  /** Whether the end of the job has been processed, and the merchant notified. */
  settled: boolean
}

export interface Submission extends Job {
  kind: 'submission'
  id: string
  appId: string
  buildId: string
  platform: Platform
  trackName: string | null
  settled: boolean
}

/** A store's review of a submitted build. Builds for internal testers need none. */
export interface Review extends Job {
  kind: 'review'
  id: string
  appId: string
  submissionId: string
  settled: boolean
}

export interface Update extends Job {
  kind: 'update'
  id: string
  appId: string
  message: string
  design: number
  settled: boolean
}

export interface ReleaseJobs {
  builds: Build[]
  submissions: Submission[]
  reviews: Review[]
  updates: Update[]
}

export type AnyJob = Build | Submission | Review | Update

/** Whether the build becomes available to all customers once the store approves it. */
export const isPublicSubmission = ({ platform, trackName }: Submission) =>
  platform === 'IOS' || trackName === 'production'
