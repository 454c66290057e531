import type { AppDetails } from '#shared/app-details'
import { createReading, valueIn } from '../reading'

/** The store's app as its customers know it; null while it has none. */
export const appRecord = createReading(loadApp)

export async function loadApp(storeId: string): Promise<AppDetails | null> {
  return valueIn(await window.tessly.appDetails.get(storeId))
}
