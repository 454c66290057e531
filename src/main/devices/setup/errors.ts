/** A failed setup. The message is shown to the merchant as it is. */
export class SetupFailure extends Error {
  override name = 'SetupFailure'
}

/** Thrown if the merchant stops the setup. */
export class SetupCancelled extends Error {
  override name = 'SetupCancelled'
}
