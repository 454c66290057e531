import { createReading, unwrapResult, useReading } from '#window/reading'

/** The names of the pictures in a store's Media, keyed by URL. */
const pictureNames = createReading(async (storeId) => {
  const items = unwrapResult(await window.tessly.media.list(storeId))
  return new Map(items.map(({ url, name }) => [url, name]))
})

/** Pass null for a form without pictures, so that nothing is loaded. */
export const usePictureNames = (storeId: string | null): ReadonlyMap<string, string> =>
  useReading(pictureNames, storeId).value ?? NONE

const NONE = new Map<string, string>()
