import type { DeviceTarget } from '#shared/devices'
import { openUrlAndroid } from './android'
import { askSimctl } from './simctl'

interface ShownDevice {
  id: string
  target: DeviceTarget
}

/** The second time in case the service did not yet tell of the save. */
const NUDGES_MS = [300, 2_300]
const SIMULATOR_TIMEOUT_MS = 10_000

let nudges: NodeJS.Timeout[] = []

/**
 * Has the store's app on these devices look for the saved design at once, and not only at its next turn. Saves that
 * follow each other share one pair of nudges, which counts from the last of them.
 */
export function nudgePreviews(devices: readonly ShownDevice[]): void {
  if (devices.length === 0) return
  for (const nudge of nudges) clearTimeout(nudge)
  nudges = NUDGES_MS.map((ms) => setTimeout(() => devices.forEach(sync), ms))
}

function sync({ id, target }: ShownDevice): void {
  const link = `tessaly://?sync=1&t=${Date.now()}`
  const opened = target === 'ios' ? askSimctl(['openurl', id, link], SIMULATOR_TIMEOUT_MS) : openUrlAndroid(id, link)
  opened.catch(() => {
    // The app looks by itself a little later.
  })
}
