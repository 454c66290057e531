/** A set-up that failed. The merchant reads its message as it is. */
export class SetupFailure extends Error {
  override name = 'SetupFailure'
}

/** The merchant stopped the set-up, which they don't regard as a failure. */
export class SetupCancelled extends Error {
  override name = 'SetupCancelled'
}
