import type { UnknownOutcomeReason } from '#shared/change-outcome'

interface ApiFailure {
  /** The HTTP status; 0 if the service could not be reached. */
  status: number
  /** The service's error code, or one of our own: `NETWORK`, `UNAUTHORIZED`, `TOO_LARGE`. */
  code?: string
  /** The parsed body of the response, if it was JSON. */
  data?: unknown
  /** Set if the change may have been made despite the error. */
  unknownOutcome?: UnknownOutcomeReason
}

/** A failed request to the service. The message can be shown to the merchant. */
export class ApiError extends Error {
  override name = 'ApiError'
  readonly status: number
  readonly code?: string
  readonly data?: unknown
  readonly unknownOutcome?: UnknownOutcomeReason

  constructor(message: string, { status, code, data, unknownOutcome }: ApiFailure) {
    super(message)
    this.status = status
    this.code = code
    this.data = data
    this.unknownOutcome = unknownOutcome
  }
}

/** Whether the service doesn't support a route yet. Its 404 has no error code, unlike that for a missing item. */
export function isMissingRouteError(error: unknown): boolean {
  return error instanceof ApiError && error.status === 404 && !error.code
}

/** Whether the change may have been made despite the error. */
export function isUnknownOutcomeError(error: unknown): error is ApiError & { unknownOutcome: UnknownOutcomeReason } {
  return error instanceof ApiError && error.unknownOutcome !== undefined
}
