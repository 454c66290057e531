/** The statuses of each kind of job, with the seconds after which they begin. The last one means success. */
const STAGES = {
  build: [
    [0, 'QUEUED'],
    [5, 'PENDING'],
    [40, 'BUILDING'],
    [100, 'SUCCESS'],
  ],
  submission: [
    [0, 'QUEUED'],
    [8, 'SUBMITTING'],
    [35, 'SUBMITTED'],
  ],
  review: [
    [0, 'WAITING'],
    [60, 'IN_REVIEW'],
    [300, 'APPROVED'],
  ],
  update: [
    [0, 'QUEUED'],
    [4, 'PUBLISHING'],
    [25, 'PUBLISHED'],
  ],
} as const satisfies Record<string, readonly (readonly [seconds: number, status: string])[]>

export type JobKind = keyof typeof STAGES

export interface Job {
  kind: JobKind
  startedAt: string
  /** Why the job will fail; null if it will succeed. */
  failure: string | null
  cancelledAt: string | null
  /** Set if the job was ended early. */
  endedAt?: string
}

export interface JobState {
  status: string
  seconds: number
  completedAt: string | null
}

export function getJobState({ kind, startedAt, failure, cancelledAt, endedAt }: Job, now: number): JobState {
  const start = Date.parse(startedAt)
  if (cancelledAt) {
    return { status: 'CANCELLED', seconds: (Date.parse(cancelledAt) - start) / 1000, completedAt: cancelledAt }
  }
  const stages: readonly (readonly [number, string])[] = STAGES[kind]
  const seconds = (now - start) / 1000
  const [endSeconds, end] = stages.at(-1) ?? [0, '']
  if (endedAt || seconds >= endSeconds) {
    const completedAt = endedAt ?? new Date(start + endSeconds * 1000).toISOString()
    return { status: failure ? 'FAILED' : end, seconds: Math.max(seconds, endSeconds), completedAt }
  }
  const status = stages.findLast(([from]) => seconds >= from)?.[1] ?? end
  return { status, seconds, completedAt: null }
}

const PREPARATION = [
  'Find a free computer',
  'Read the store’s design',
  'Install packages',
  'Prepare pictures and icons',
  'Check the app',
  'Hand over to Expo',
]
const PREPARED_AFTER = 40
const FIRST_STEP_AFTER = 5

/** Returns the progress of the first half of a build, before it is handed over to Expo. */
export function getPreparationStatus(state: JobState) {
  const perStep = (PREPARED_AFTER - FIRST_STEP_AFTER) / PREPARATION.length
  const at = Math.floor((state.seconds - FIRST_STEP_AFTER) / perStep)
  const steps = PREPARATION.map((name, index) => ({
    name,
    status: index < at ? 'completed' : index === at ? 'in_progress' : 'queued',
    conclusion: index < at ? 'success' : null,
  }))
  const handedOffToEAS = state.seconds >= PREPARED_AFTER
  const status = at < 0 ? 'waiting' : handedOffToEAS ? 'completed' : 'in_progress'
  return { status, handedOffToEAS, steps: at < 0 ? [] : steps }
}

const EXPO_LINES = [
  'Reading project files',
  'Installing native packages',
  'Compiling the app (1 of 3)',
  'Compiling the app (2 of 3)',
  'Compiling the app (3 of 3)',
  'Signing',
  'Uploading the finished file',
]

/** Returns Expo's log for the second half of a build. */
export function getExpoBuildLog(state: JobState, failure: string | null) {
  const written = Math.max(0, Math.ceil((state.seconds - PREPARED_AFTER) / 8))
  const ended = state.completedAt !== null
  const status = { SUCCESS: 'FINISHED', FAILED: 'ERRORED', CANCELLED: 'CANCELED' }[state.status] ?? 'IN_PROGRESS'
  const logs = EXPO_LINES.slice(0, written)
  if (ended && failure) logs.push(`Error: ${failure}`)
  return { status, logs }
}

const SUBMISSION_LINES = ['Reading the finished build', 'Signing in at the store', 'Uploading', 'Waiting for the store']

/** Returns Expo's log for a submission to a store. */
export function getSubmissionLog({ seconds, status }: JobState, failure: string | null): string[] {
  const written = SUBMISSION_LINES.slice(0, Math.max(0, Math.ceil((seconds - 8) / 7)))
  return status === 'FAILED' ? [...written, `Error: ${failure}`] : written
}
