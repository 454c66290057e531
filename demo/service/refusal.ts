/** What the service refuses, with a sentence for the merchant. A 404 without a code means that a route is not there. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly code?: string,
    /** Further fields of the answer, such as `errors`. */
    readonly more: Record<string, unknown> = {},
  ) {
    super(message)
  }
}
