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

/** Returns the state of a job. With `endedAt`, the job counts as having run for its full duration. */
export function getJobState({ kind, startedAt, failure, cancelledAt, endedAt }: Job, now: number): JobState {
  const start = Date.parse(startedAt)
  if (cancelledAt) {
    return { status: 'CANCELLED', seconds: (Date.parse(cancelledAt) - start) / 1000, completedAt: cancelledAt }
  }
  const stages: readonly (readonly [number, string])[] = STAGES[kind]
  const seconds = (now - start) / 1000
  const [endSeconds, finalStatus] = stages.at(-1) ?? [0, '']
  if (endedAt || seconds >= endSeconds) {
    const completedAt = endedAt ?? new Date(start + endSeconds * 1000).toISOString()
    return { status: failure ? 'FAILED' : finalStatus, seconds: Math.max(seconds, endSeconds), completedAt }
  }
  const status = stages.findLast(([from]) => seconds >= from)?.[1] ?? finalStatus
  return { status, seconds, completedAt: null }
}

const PREPARATION_STEPS = [
  'Find a free computer',
  'Read the store’s design',
  'Install packages',
  'Prepare pictures and icons',
  'Check the app',
  'Hand over to Expo',
]
const PREPARATION_START_SECONDS = 5
const PREPARATION_END_SECONDS = 40

/** Returns the progress of the first half of a build, before it is handed over to Expo. */
export function getPreparationStatus(state: JobState) {
  const secondsPerStep = (PREPARATION_END_SECONDS - PREPARATION_START_SECONDS) / PREPARATION_STEPS.length
  const currentStep = Math.floor((state.seconds - PREPARATION_START_SECONDS) / secondsPerStep)
  const steps = PREPARATION_STEPS.map((name, index) => ({
    name,
    status: index < currentStep ? 'completed' : index === currentStep ? 'in_progress' : 'queued',
    conclusion: index < currentStep ? 'success' : null,
  }))
  const handedOffToEAS = state.seconds >= PREPARATION_END_SECONDS
  const status = currentStep < 0 ? 'waiting' : handedOffToEAS ? 'completed' : 'in_progress'
  return { status, handedOffToEAS, steps: currentStep < 0 ? [] : steps }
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
  const lineCount = Math.max(0, Math.ceil((state.seconds - PREPARATION_END_SECONDS) / 8))
  const status = { SUCCESS: 'FINISHED', FAILED: 'ERRORED', CANCELLED: 'CANCELED' }[state.status] ?? 'IN_PROGRESS'
  const logs = EXPO_LINES.slice(0, lineCount)
  if (state.completedAt && failure) logs.push(`Error: ${failure}`)
  return { status, logs }
}

const SUBMISSION_LINES = ['Reading the finished build', 'Signing in at the store', 'Uploading', 'Waiting for the store']

/** Returns Expo's log for a submission to a store. */
export function getSubmissionLog({ seconds, status }: JobState, failure: string | null): string[] {
  const lines = SUBMISSION_LINES.slice(0, Math.max(0, Math.ceil((seconds - 8) / 7)))
  return status === 'FAILED' ? [...lines, `Error: ${failure}`] : lines
}
