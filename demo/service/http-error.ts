/** An error response with a message for the merchant. A 404 without a `code` means that the route does not exist. */
export class HttpError extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly code?: string,
    /** Additional fields of the response, such as `errors`. */
    readonly more: Record<string, unknown> = {},
  ) {
    super(message)
  }
}
