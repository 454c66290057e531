/** An error response, with a message for the merchant. A 404 without a code means that there is no such route. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly code?: string,
    /** Further fields of the response, such as `errors`. */
    readonly more: Record<string, unknown> = {},
  ) {
    super(message)
  }
}
