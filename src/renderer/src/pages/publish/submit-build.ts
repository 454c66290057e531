import { useState } from 'react'
import { message, tr, type UiText } from '#i18n/translate'
import { recordOrEmpty } from '#shared/records'
import type { Result } from '#shared/result'
import { useAutoHelp } from '#window/chat'
import type { MobilePlatform } from '#window/controls'
import { addListItemOnce, SIGNED_OUT_CODE, verifyChange } from '#window/data'
import { isSubmissionAtStage, listSubmissions, parseSubmissionRecord, submissionsQuery } from '#window/release'
import type { BuildRecord } from '../../builds/build-record'
import { getPlatformLabel } from '../../platform-names'
import { appBuildsQuery } from './publish-data'

/** A finished build to submit, and how to release it. */
export interface SubmissionRequest {
  appId: string
  platform: MobilePlatform
  build: BuildRecord
  /** The Google Play track; null for the App Store. */
  trackName: string | null
  releaseNotes: string
}

export const SEND_FAILED = message('Sending my build to the store failed. Please help me.')

/** Returns a function to submit builds, and the state of the last submission. Requests the assistant's help with errors. */
export function useSubmitBuild(platform: MobilePlatform) {
  const [isSending, setSending] = useState(false)
  const [error, setError] = useState<UiText | null>(null)
  useAutoHelp(
    error && tr(error),
    `Sending my ${getPlatformLabel(platform)} build to the store failed.`,
    tr(SEND_FAILED),
  )

  /** Resolves to false if the service has rejected the submission. */
  async function submit(request: SubmissionRequest): Promise<boolean> {
    setSending(true)
    setError(null)
    const result = await submitBuild(request)
    setSending(false)
    if (!result.ok) setError(plainError(result))
    return result.ok
  }

  return { isSending, error, submit, clearError: () => setError(null) }
}

/** Submits a build and adds it to the list of submissions. If the response is lost, checks whether it was submitted. */
async function submitBuild(request: SubmissionRequest): Promise<Result<unknown>> {
  const { appId, platform, build, trackName } = request
  const releaseNotes = request.releaseNotes.trim()
  const body = {
    buildId: build.id,
    platform,
    ...(trackName !== null && { trackName }),
    ...(releaseNotes && { releaseNotes }),
  }
  const result = await addListItemOnce('/submissions/trigger', body, {
    list: () => listSubmissions(appId),
    shown: submissionsQuery.getCached(appId),
    pick: (added) => added.find(({ buildId }) => buildId === build.id),
    // A retry submits the build again only if the earlier submission failed or was rejected or cancelled, not if it
    // succeeded.
    hasFinished: ({ status }) => isSubmissionAtStage(status, 'ended'),
  })
  if (!result.ok) return result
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
  void appBuildsQuery.refresh(appId)
  return result
}

/** Explains to the merchant why a submission was rejected. */
function plainError({ error, code }: Extract<Result<unknown>, { ok: false }>): UiText {
  switch (code) {
    case SIGNED_OUT_CODE:
      return message('Your Tessaly sign-in has expired. Sign in again from the profile menu.')
    case 'SUBMISSION_IN_PROGRESS':
      return message('A submission for this app is already running. Wait for it to finish, then try again.')
    default:
      return error || message('Something went wrong while sending the build. Try again in a moment.')
  }
}

/** Cancels a submission. If the response is lost, checks whether it was cancelled. */
export function cancelSubmission(appId: string, submissionId: string): Promise<Result<unknown>> {
  return verifyChange(window.tessly.api.post(`/submissions/${submissionId}/cancel`, {}), async () => {
    const current = await listSubmissions(appId)
    return current.find(({ id, status }) => id === submissionId && status === 'CANCELLED') ?? null
  })
}
