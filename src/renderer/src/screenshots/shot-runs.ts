import { type Message, message } from '#i18n/translate'
import type { ShotDeviceId, ShotRun } from '#shared/screenshots'
import { createReading, type ReadingState, useReading } from '#window/reading'

/** A cached query for a store's screenshot sets on this computer, newest first. */
export const shotRuns = createReading((storeId) => window.tessly.screenshots.list(storeId))

export const useShotRuns = (storeId: string | null): ReadingState<ShotRun[]> => useReading(shotRuns, storeId)

export const DEVICE_LABEL = {
  ios: message('iPhone · App Store'),
  android: message('Android · Google Play'),
} satisfies Record<ShotDeviceId, Message>
