import type { Unsettled } from '#shared/change-outcome'

interface ApiFailure {
  /** The HTTP status; 0 when the service could not be reached. */
  status: number
  /** The service's own code, or one of the client's: `NETWORK`, `UNAUTHORIZED`, `TOO_LARGE`. */
  code?: string
  /** The body of the response, if it was JSON. */
  data?: unknown
  /** Set when nobody knows whether the change was made. */
  unsettled?: Unsettled
}

/** A failed call to the service. Its message is a sentence that the merchant can read. */
export class ApiError extends Error {
  override name = 'ApiError'
  readonly status: number
  readonly code?: string
  readonly data?: unknown
  readonly unsettled?: Unsettled

  constructor(message: string, { status, code, data, unsettled }: ApiFailure) {
    super(message)
    this.status = status
    this.code = code
    this.data = data
    this.unsettled = unsettled
  }
}

/** A 404 without a code: the service does not have the route yet. With one, the thing asked for is gone. */
export function isMissingRoute(error: unknown): boolean {
  return error instanceof ApiError && error.status === 404 && !error.code
}

export function isUnsettled(error: unknown): error is ApiError & { unsettled: Unsettled } {
  return error instanceof ApiError && error.unsettled !== undefined
}
