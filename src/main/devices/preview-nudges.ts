import type { DeviceTarget } from '#shared/devices'
import { openUrlAndroid } from './android'
import { runSimctl } from './simctl'

interface ShownDevice {
  id: string
  target: DeviceTarget
}

/** The second time in case the service did not return the new design yet. */
const NUDGES_MS = [300, 2_300]
const SIMULATOR_TIMEOUT_MS = 10_000

let nudges: NodeJS.Timeout[] = []

/**
 * Makes the store's app on these devices load the saved design at once, not only at its next poll. Saves in quick
 * succession share one pair of nudges, timed from the last save.
 */
export function nudgePreviews(devices: readonly ShownDevice[]): void {
  if (devices.length === 0) return
  for (const nudge of nudges) clearTimeout(nudge)
  nudges = NUDGES_MS.map((ms) => setTimeout(() => devices.forEach(sync), ms))
}

function sync({ id, target }: ShownDevice): void {
  const link = `tessaly://?sync=1&t=${Date.now()}`
  const opened = target === 'ios' ? runSimctl(['openurl', id, link], SIMULATOR_TIMEOUT_MS) : openUrlAndroid(id, link)
  opened.catch(() => {
    // The app polls for the new design anyway.
  })
}
