import type { DeviceFrame, DeviceTarget } from '../../shared/devices'
import { captureAndroid } from './android'
import { sleep } from './tools'

export type SendFrame = (frame: DeviceFrame) => void

interface Watcher {
  target: DeviceTarget
  stop(): void
}

const LEAST_TURN_MS = 90
const LEAST_REST_MS = 30

/** By device id: a device has one watcher, whoever asked last. */
const watchers = new Map<string, Watcher>()

/** Sends the device's screen, from now until it is unwatched. */
export function watch(target: DeviceTarget, id: string, send: SendFrame): void {
  unwatch(id)
  let live = true
  watchers.set(id, { target, stop: () => (live = false) })
  void sendScreenshots(id, () => live, send)
}

export function unwatch(id: string): void {
  watchers.get(id)?.stop()
  watchers.delete(id)
}

export function unwatchAll(): void {
  for (const id of [...watchers.keys()]) unwatch(id)
}

/** The devices whose screens are on show, the one watched first at the front. */
export const watched = (): { id: string; target: DeviceTarget }[] =>
  [...watchers].map(([id, { target }]) => ({ id, target }))

async function sendScreenshots(id: string, isLive: () => boolean, send: SendFrame): Promise<void> {
  while (isLive()) {
    const begun = performance.now()
    const picture = await captureAndroid(id)
    if (!isLive()) return
    if (picture) send({ id, mime: 'image/png', ...picture })
    await sleep(Math.max(LEAST_REST_MS, LEAST_TURN_MS - (performance.now() - begun)))
  }
}
