/** A refusal meant for the merchant or the assistant. It carries nothing but its sentence. */
export class DesignError extends Error {
  override name = 'DesignError'
}
