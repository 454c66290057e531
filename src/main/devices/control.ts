import type { DeviceInput, DeviceTarget, PickerDevice, StartedDevice, StillFrame } from '#shared/devices'
import { parseUrl } from '#shared/parse-url'
import { frameAndroid, inputAndroid, listAndroid, openUrlAndroid, startAndroid, stopAndroid } from './android'
import { DeviceError } from './device-error'
import { frameIos, inputIos, listIos, openUrlIos, startIos, stopIos } from './simulator'

interface DeviceControl {
  /** Starts the named device, or the first one, and opens the link on it. */
  start(link?: string, deviceId?: string): Promise<StartedDevice>
  frame(id: string): Promise<StillFrame>
  input(id: string, input: DeviceInput): Promise<void>
  openUrl(id: string, link: string): Promise<void>
  listDevices(): Promise<PickerDevice[]>
  stop(id: string): Promise<void>
}

const DEVICE_CONTROLS: Record<DeviceTarget, DeviceControl> = {
  ios: {
    start: startIos,
    frame: frameIos,
    input: inputIos,
    openUrl: openUrlIos,
    listDevices: listIos,
    stop: stopIos,
  },
  android: {
    start: startAndroid,
    frame: frameAndroid,
    input: inputAndroid,
    openUrl: openUrlAndroid,
    listDevices: listAndroid,
    stop: stopAndroid,
  },
}

const LINK = /^[a-z][a-z\d+.-]*:\/\//i

// These functions reject with a `DeviceError`, which the merchant can read.

export const startDevice = (target: DeviceTarget, link?: string, deviceId?: string) =>
  DEVICE_CONTROLS[target].start(link, deviceId)
export const captureDeviceScreen = (target: DeviceTarget, id: string) => DEVICE_CONTROLS[target].frame(id)
export const sendDeviceInput = (target: DeviceTarget, id: string, given: DeviceInput) =>
  DEVICE_CONTROLS[target].input(id, given)
export const listDevices = (target: DeviceTarget) => DEVICE_CONTROLS[target].listDevices()
export const stopDevice = (target: DeviceTarget, id: string) => DEVICE_CONTROLS[target].stop(id)

export async function openUrlOnDevice(target: DeviceTarget, id: string, link: string): Promise<void> {
  if (!LINK.test(link)) throw new DeviceError('Not a link.')
  await DEVICE_CONTROLS[target].openUrl(id, link)
  const storeId = storeIdIn(link)
  if (storeId) storesShown.set(id, storeId)
}

/** The store that a link opens: `tessaly://?store_id=7` opens its app, and `tessaly://7/s/cart` one of its pages. */
function storeIdIn(link: string): string | null {
  const url = link.startsWith('tessaly://') ? parseUrl(link) : null
  return url && (url.searchParams.get('store_id') ?? url.hostname)
}

/** By device id, the store that a link has opened there last. */
const storesShown = new Map<string, string>()

/** False for a device that got no link from here: nobody knows what it shows. */
export const showsAnotherStore = (id: string, storeId: string): boolean => (storesShown.get(id) ?? storeId) !== storeId
