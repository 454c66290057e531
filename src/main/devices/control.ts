import type { DeviceInput, DevicePlatform, DeviceScreenshot, StartableDevice, StartedDevice } from '#shared/devices'
import { parseUrl } from '#shared/parse-url'
import {
  frameAndroid,
  inputAndroid,
  listAndroidEmulators,
  openUrlOnAndroid,
  startAndroid,
  stopAndroid,
} from './android'
import { DeviceError } from './device-error'
import { frameIos, inputIos, listIosSimulators, openUrlOnIos, startIos, stopIos } from './simulator'

interface DeviceControl {
  /** Starts the device with this id, or else the first one, and opens the link on it. */
  start(link?: string, deviceId?: string): Promise<StartedDevice>
  frame(id: string): Promise<DeviceScreenshot>
  input(id: string, input: DeviceInput): Promise<void>
  openUrl(id: string, link: string): Promise<void>
  listDevices(): Promise<StartableDevice[]>
  stop(id: string): Promise<void>
}

const DEVICE_CONTROLS: Record<DevicePlatform, DeviceControl> = {
  ios: {
    start: startIos,
    frame: frameIos,
    input: inputIos,
    openUrl: openUrlOnIos,
    listDevices: listIosSimulators,
    stop: stopIos,
  },
  android: {
    start: startAndroid,
    frame: frameAndroid,
    input: inputAndroid,
    openUrl: openUrlOnAndroid,
    listDevices: listAndroidEmulators,
    stop: stopAndroid,
  },
}

const URL_WITH_SCHEME = /^[a-z][a-z\d+.-]*:\/\//i

// The functions below reject with a `DeviceError`, whose message is shown to the merchant.

export const start = (target: DevicePlatform, link?: string, deviceId?: string) =>
  DEVICE_CONTROLS[target].start(link, deviceId)
export const frame = (target: DevicePlatform, id: string) => DEVICE_CONTROLS[target].frame(id)
export const input = (target: DevicePlatform, id: string, input: DeviceInput) =>
  DEVICE_CONTROLS[target].input(id, input)
export const listDevices = (target: DevicePlatform) => DEVICE_CONTROLS[target].listDevices()
export const stop = (target: DevicePlatform, id: string) => DEVICE_CONTROLS[target].stop(id)

export async function openUrl(target: DevicePlatform, id: string, link: string): Promise<void> {
  if (!URL_WITH_SCHEME.test(link)) throw new DeviceError('Not a link.')
  await DEVICE_CONTROLS[target].openUrl(id, link)
  const storeId = parseStoreId(link)
  if (storeId) shownStoreIds.set(id, storeId)
}

/** Returns the store id in a link, such as `tessaly://?store_id=7` for the app or `tessaly://7/s/cart` for a page. */
function parseStoreId(link: string): string | null {
  const url = link.startsWith('tessaly://') ? parseUrl(link) : null
  return url && (url.searchParams.get('store_id') ?? url.hostname)
}

/** Ids of the stores whose links were last opened, by device id. */
const shownStoreIds = new Map<string, string>()

/** Whether the device shows another store's app, judging by the last link opened there. False without a link. */
export const isShowingAnotherStore = (id: string, storeId: string): boolean =>
  (shownStoreIds.get(id) ?? storeId) !== storeId
