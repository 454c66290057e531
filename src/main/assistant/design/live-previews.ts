import { type PreviewBridge, PreviewSync } from './preview-sync'

/** The previews that show a store's saved design, as far as a save has to do with them. */
export interface LivePreviews {
  web: PreviewBridge
  /** Asks the devices on screen to load the saved design; returns at once. */
  nudgeDevices(): void
}

const NONE: LivePreviews = {
  web: { read: async () => null, nudge: async () => null, reload: async () => false },
  nudgeDevices: () => {},
}

let previews = NONE

/** Start-up hands the previews over: their modules lie above this one. */
export function connectPreviews(given: LivePreviews): void {
  previews = given
}

export function nudgeDevices(): void {
  previews.nudgeDevices()
}

export const previewSync = new PreviewSync({
  read: (storeId) => previews.web.read(storeId),
  nudge: (storeId) => previews.web.nudge(storeId),
  reload: (storeId) => previews.web.reload(storeId),
})
