/** A rejected change, with a message for the merchant or the assistant. It has no other data. */
export class DesignError extends Error {
  override name = 'DesignError'
}
