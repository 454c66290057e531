/** A set-up gave up, for a reason that the merchant reads as it is. */
export class SetupFailure extends Error {
  override name = 'SetupFailure'
}

/** The merchant stopped it, which is no failure for them. */
export class SetupCancelled extends Error {
  override name = 'SetupCancelled'
}
