import { message, type TranslatableMessage } from '#i18n/translate'
import type { ScreenshotDeviceId, ShotRun } from '#shared/screenshots'
import { createCachedQuery, type QueryState, useCachedQuery } from '#window/data'

/** A cached query for a store's screenshot sets on this computer, newest first. */
export const screenshotSetsQuery = createCachedQuery((storeId) => window.tessly.screenshots.list(storeId))

export const useShotRuns = (storeId: string | null): QueryState<ShotRun[]> =>
  useCachedQuery(screenshotSetsQuery, storeId)

export const DEVICE_LABEL = {
  ios: message('iPhone · App Store'),
  android: message('Android · Google Play'),
} satisfies Record<ScreenshotDeviceId, TranslatableMessage>
