/** A failure to control a device. The message is shown to the merchant, so it has to be a complete sentence. */
export class DeviceError extends Error {
  override name = 'DeviceError'
}
