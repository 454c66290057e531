/** A failure of device control. Its message is a complete sentence, which the merchant reads as it is. */
export class DeviceError extends Error {
  override name = 'DeviceError'
}
