import { message, type UiText } from '#i18n/translate'
import { recordOrEmpty } from '#shared/records'
import type { Result } from '#shared/result'
import type { MobilePlatform } from '#window/controls'
import { addListItemOnce, createGlobalState, NOT_PROCESSED_CODE, useGlobalState, verifyChange } from '#window/data'
import {
  appWithBuildsQuery,
  isSubmissionAtStage,
  listSubmissions,
  parseSubmissionRecord,
  type Submission,
  submissionsQuery,
} from '#window/release'
import type { BuildRecord } from '../../builds/build-record'

/** A finished build to submit, and how to release it. */
export interface SubmissionRequest {
  appId: string
  platform: MobilePlatform
  build: BuildRecord
  /** The Google Play track; null for the App Store. */
  trackName: string | null
  releaseNotes: string
}

/**
 * A submission that the service has not accepted: its request is still running, or has failed with the error
 * `rejection`.
 */
export interface SubmissionAttempt extends SubmissionRequest {
  rejection: UiText | null
  /** Whether the assistant already knows about the rejection, or couldn't help, for example when offline. */
  isReported: boolean
}

const attempts = createGlobalState<SubmissionAttempt | null>(null)

/** Returns the app's submission attempt, whose request is still running or has failed; null if there is none. */
export const useSubmissionAttempt = (appId: string): SubmissionAttempt | null => useGlobalState(attempts, appId)

/** Clears the error of a rejected submission. Keeps a submission whose request is still running. */
export const clearSubmissionAttempt = (appId: string) =>
  attempts.put(appId, (attempt) => (attempt?.rejection ? null : attempt))

/** Clears the error of a rejected submission if the build has been submitted since. */
export const clearOutdatedRejection = (appId: string, submissions: readonly Submission[]) =>
  attempts.put(appId, (attempt) => (attempt?.rejection && isAlreadySubmitted(attempt, submissions) ? null : attempt))

export const markRejectionAsReported = (attempt: SubmissionAttempt) =>
  attempts.put(attempt.appId, { ...attempt, isReported: true })

/** Whether the build is being or has been submitted to the requested track, for example by the assistant. */
export function isAlreadySubmitted(request: SubmissionRequest, submissions: readonly Submission[]): boolean {
  return submissions.some(
    ({ buildId, trackName, status }) =>
      buildId === request.build.id &&
      trackName === request.trackName &&
      (isSubmissionAtStage(status, 'sending') || isSubmissionAtStage(status, 'sent')),
  )
}

/** Submits a build and adds it to the list of submissions. If the response is lost, checks whether it was submitted. */
export async function submitBuild(request: SubmissionRequest): Promise<{ hasStarted: boolean }> {
  const { appId, platform, build, trackName } = request
  const releaseNotes = request.releaseNotes.trim()
  const attempt: SubmissionAttempt = { ...request, rejection: null, isReported: false }
  attempts.put(appId, attempt)
  const body = {
    buildId: build.id,
    platform,
    ...(trackName !== null && { trackName }),
    ...(releaseNotes && { releaseNotes }),
  }
  const result = await addListItemOnce('/submissions/trigger', body, {
    list: () => listSubmissions(appId),
    pick: (added) => added.find(({ buildId }) => buildId === build.id),
    // A retry submits the build again only if the earlier submission failed or was rejected or cancelled, not if it
    // succeeded.
    hasFinished: ({ status }) => isSubmissionAtStage(status, 'ended'),
  })
  if (!result.ok) {
    // Without a connection or a valid session, the assistant couldn't help either, so don't report the error to it.
    const isReported = result.code === NOT_PROCESSED_CODE
    attempts.put(appId, { ...attempt, rejection: plainError(result), isReported })
    return { hasStarted: false }
  }
  const submission = parseSubmissionRecord(recordOrEmpty(result.value))
  // Show the submission at once, even if the list can't be reloaded: otherwise the merchant may submit the build again.
  void submissionsQuery.change(appId, (list) => [
    {
      ...submission,
      platform,
      build,
      trackName,
      buildId: build.id,
      status: submission.status || 'QUEUED',
      triggeredAt: submission.triggeredAt ?? new Date().toISOString(),
    },
    ...list.filter(({ id }) => id !== submission.id),
  ])
  void appWithBuildsQuery.refresh(appId)
  attempts.put(appId, null)
  return { hasStarted: true }
}

/** Explains to the merchant why a submission was rejected. */
function plainError({ error, code }: Extract<Result<unknown>, { ok: false }>): UiText {
  switch (code) {
    case 'UNAUTHORIZED':
      return message('Your Tessaly sign-in has expired. Sign in again from the profile menu.')
    case 'SUBMISSION_IN_PROGRESS':
      return message('A submission for this app is already running. Wait for it to finish, then try again.')
    default:
      return error || message('Something went wrong while sending the build. Try again in a moment.')
  }
}

/** Cancels a submission. If the response is lost, checks whether it was cancelled. */
export function cancelSubmission(appId: string, submissionId: string): Promise<Result<unknown>> {
  return verifyChange(window.tessly.api.post(`/submissions/${submissionId}/cancel`), async () => {
    const current = await listSubmissions(appId)
    return current.find(({ id, status }) => id === submissionId && status === 'CANCELLED') ?? null
  })
}
