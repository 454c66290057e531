import type { Platform } from '../apps'
import type { Job } from './stages'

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

/** What the store makes of a build that has arrived there. Testers inside the team get theirs without one. */
export interface Review extends Job {
  id: string
  appId: string
  submissionId: string
  settled: boolean
}

export interface Update extends Job {
  id: string
  appId: string
  message: string
  design: number
  settled: boolean
}

export interface Work {
  builds: Build[]
  submissions: Submission[]
  reviews: Review[]
  updates: Update[]
}

export type AnyJob = Build | Submission | Review | Update

/** Whether everybody gets the build once the store has approved it. */
export const isPublic = ({ platform, trackName }: Submission) => platform === 'IOS' || trackName === 'production'
