import type { DeviceTarget } from '#shared/devices'
import { deviceFrame, openUrlOnDevice, showsAnotherStore } from '../../devices/control'
import { iosDevices } from '../../devices/simctl'
import { watchedDevices } from '../../devices/stream'

/** A simulator or an emulator of this computer with the store's app on it. It gives up by itself on one that hangs. */
interface ShownDevice {
  target: DeviceTarget
  capture(): Promise<Uint8Array>
  /** Fails when the device did not take the link. What the app makes of it is not known. */
  openLink(link: string): Promise<void>
}

/**
 * The device whose screen the window shows, else a simulator that runs; only one of the given kind when there is one. None
 * while another store is open on it: a reply about this one may go on while the merchant is there, or soon comes back.
 */
export async function shownDevice(storeId: string, kind?: DeviceTarget): Promise<ShownDevice | null> {
  const shown = watchedDevices().find(({ target }) => kind === undefined || target === kind)
  const device = shown ?? (kind === 'android' ? undefined : await runningSimulator())
  if (!device || showsAnotherStore(device.id, storeId)) return null
  const { target, id } = device
  return {
    target,
    async capture() {
      if (showsAnotherStore(id, storeId)) throw new Error('The phone shows another store.')
      const { image } = await deviceFrame(target, id)
      return Buffer.from(image.slice(image.indexOf(',') + 1), 'base64')
    },
    openLink: (link) => openUrlOnDevice(target, id, link),
  }
}

async function runningSimulator(): Promise<{ target: DeviceTarget; id: string } | undefined> {
  const simulator = (await iosDevices()).find(({ booted }) => booted)
  return simulator && { target: 'ios', id: simulator.id }
}
