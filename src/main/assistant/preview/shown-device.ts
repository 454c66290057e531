import type { DeviceTarget } from '../../../shared/devices'

/** A simulator or an emulator of this computer with the store's app on it. It gives up by itself on one that hangs. */
export interface ShownDevice {
  target: DeviceTarget
  capture(): Promise<Uint8Array>
  /** Fails when the device did not take the link. What the app makes of it is not known. */
  openLink(link: string): Promise<void>
}

/**
 * The device whose screen the window shows, else a simulator that runs; only one of the given kind when there is one.
 * There are no devices yet.
 */
export async function shownDevice(_target?: DeviceTarget): Promise<ShownDevice | null> {
  return null
}
