import { createCachedQuery, unwrapResult, useCachedQuery } from '#window/data'

/** The names of the images in a store's Media, keyed by URL. */
const imageNamesQuery = createCachedQuery(async (storeId) => {
  const items = unwrapResult(await window.tessly.media.list(storeId))
  return new Map(items.map(({ url, name }) => [url, name]))
})

/** Returns the names of a store's images, keyed by URL. Pass null for forms without images, to load nothing. */
export const useImageNames = (storeId: string | null): ReadonlyMap<string, string> =>
  useCachedQuery(imageNamesQuery, storeId).value ?? NO_NAMES

const NO_NAMES = new Map<string, string>()
