import { createReading, useReading, valueIn } from '../../../../reading'

/** What the pictures of a store's Media are called, by their addresses. */
const pictureNames = createReading(async (storeId) => {
  const items = valueIn(await window.tessly.media.list(storeId))
  return new Map(items.map(({ url, name }) => [url, name]))
})

/** Null for a form without pictures, which need no names. */
export const usePictureNames = (storeId: string | null): ReadonlyMap<string, string> =>
  useReading(pictureNames, storeId).value ?? NONE

const NONE = new Map<string, string>()
