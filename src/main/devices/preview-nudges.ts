import type { DevicePlatform } from '#shared/devices'
import { openUrlOnAndroid } from './android'
import { runSimctl } from './simctl'

interface ShownDevice {
  id: string
  target: DevicePlatform
}

/** Delays after a save. The second reload is needed if the first one still got the old design from the service. */
const RELOAD_DELAYS_MS = [300, 2_300]
const SIMULATOR_TIMEOUT_MS = 10_000

let nudgeTimers: NodeJS.Timeout[] = []

/**
 * Makes the store app on these devices load the saved design immediately, without waiting for its next poll. Debounced,
 * so several quick saves cause one pair of reloads.
 */
export function nudgePreviews(devices: readonly ShownDevice[]): void {
  if (devices.length === 0) return
  for (const timer of nudgeTimers) clearTimeout(timer)
  nudgeTimers = RELOAD_DELAYS_MS.map((ms) => setTimeout(() => devices.forEach(reloadDesign), ms))
}

function reloadDesign({ id, target }: ShownDevice): void {
  const link = `tessaly://?sync=1&t=${Date.now()}`
  const opened = target === 'ios' ? runSimctl(['openurl', id, link], SIMULATOR_TIMEOUT_MS) : openUrlOnAndroid(id, link)
  opened.catch(() => {
    // Ignored: the app also polls for the new design.
  })
}
