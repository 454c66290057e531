import type { DevicePlatform } from '#shared/devices'
import * as deviceControl from '../../devices/control'
import { iosDevices } from '../../devices/simctl'
import * as screenStream from '../../devices/stream'
import { webPreviewShown } from './preview-bridge'

/** A simulator or emulator that runs the store's app. Its methods time out if it hangs. */
interface ShownDevice {
  target: DevicePlatform
  capture(): Promise<Uint8Array>
  /** Rejects if the device did not accept the link. Whether the app opened the link is unknown. */
  openLink(link: string): Promise<void>
}

/**
 * Returns the device whose screen the window shows, or else a running iOS simulator. `platform` limits the choice.
 * Null while the window shows a web preview, or if the device shows another store: the merchant may switch stores
 * during a reply.
 */
export async function findVisibleDevice(storeId: string, platform?: DevicePlatform): Promise<ShownDevice | null> {
  if (await webPreviewShown()) return null
  const streamedDevice = screenStream.watched().find(({ target }) => platform === undefined || target === platform)
  const device = streamedDevice ?? (platform === 'android' ? undefined : await findRunningSimulator())
  if (!device || deviceControl.isShowingAnotherStore(device.id, storeId)) return null
  const { target, id } = device
  return {
    target,
    async capture() {
      if (deviceControl.isShowingAnotherStore(id, storeId)) throw new Error('The phone shows another store.')
      const { image } = await deviceControl.frame(target, id)
      return Buffer.from(image.slice(image.indexOf(',') + 1), 'base64')
    },
    openLink: (link) => deviceControl.openUrl(target, id, link),
  }
}

async function findRunningSimulator(): Promise<{ target: DevicePlatform; id: string } | undefined> {
  const simulator = (await iosDevices()).find(({ booted }) => booted)
  return simulator && { target: 'ios', id: simulator.id }
}
