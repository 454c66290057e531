import { HttpError } from '../http-error'
import { html } from '../pages/html'
import { action, field, pill, row } from '../pages/overview'
import type { Releases } from '../releases/releases'
import type { UploadedBuild } from '../releases/uploaded-builds'
import type { RouteRequest } from '../router'
import { parseForm } from './forms'

const REVIEW_LABELS = {
  WAITING: ['Waiting for review', 'warn'],
  IN_REVIEW: ['In review', 'warn'],
  APPROVED: ['Approved', 'ok'],
  REJECTED: ['Refused', 'err'],
} as const satisfies Record<UploadedBuild['review'], [string, string]>

/**
 * Shows a version with the state of its review. During the review, the user of the demo can approve or reject it with a
 * form that is sent to `path`, and can edit the suggested reason for a rejection.
 */
export function renderReviewRow(
  { build, refusal, review, submission }: UploadedBuild,
  path: string,
  suggestedReason: string,
) {
  const [label, tone] = REVIEW_LABELS[review]
  const isOpen = review === 'WAITING' || review === 'IN_REVIEW'
  const { id } = submission
  return html`${row({
    title: `Version ${build.versionName} (${build.versionCode})`,
    text: refusal ?? (isOpen ? 'It is approved by itself in a few minutes. You can decide now.' : submission.trackName),
    side: [pill(label, tone), isOpen && action('Approve', path, { id })],
  })}${
    isOpen &&
    html`<form class="refuse" method="post" action="${path}"><input type="hidden" name="id" value="${id}">
${field({ label: 'Reason to refuse it', name: 'refusal', value: suggestedReason })}<button class="button small">Refuse</button></form>`
  }`
}

/** Handles the form of `renderReviewRow`, which approves or rejects a version. */
export function handleReviewDecision(releases: Releases, uploads: readonly UploadedBuild[], call: RouteRequest): void {
  const { id, refusal } = parseForm(call)
  const upload = uploads.find(({ submission }) => submission.id === id)
  const review = upload && releases.reviewOf(upload.submission)
  if (!review) throw new HttpError(404, 'There is no such review.', 'REVIEW_NOT_FOUND')
  releases.decide(review, refusal || null)
}
