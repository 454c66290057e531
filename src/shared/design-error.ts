/** Thrown if a design change is rejected. The message is written for the merchant or the assistant. */
export class DesignError extends Error {
  override name = 'DesignError'
}
