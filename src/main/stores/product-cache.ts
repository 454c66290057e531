import type { CatalogCacheSettings } from '#shared/product-cache'
import type { JsonRecord } from '#shared/records'
import { failure, type Result } from '#shared/result'
import { isMissingRouteError } from '../service/api-error'
import { tessly } from '../service/client'
import { requestChange, sendAndVerify } from '../service/send-and-verify'
import { errorText, toResult } from '../service/to-result'
import { getStoreApiPath, myStores, resolveEditableStore, resolveStore } from './access'

/** How long the store app may cache its products, in seconds. "max" is the longest time that the service allows. */
const CACHE_LENGTHS: readonly unknown[] = [600, 3_600, 86_400, 604_800, 2_592_000, 'max']
const ONE_DAY = 86_400
const THIRTY_DAYS = 2_592_000

export function getCatalogCache(storeId: string): Promise<Result<CatalogCacheSettings>> {
  return toResult(async () => {
    await resolveStore(storeId, myStores)
    return toCatalogCache(await tessly.get(`${getStoreApiPath(storeId)}/cache`))
  }, cacheErrorText)
}

export async function setCatalogCacheLength(
  storeId: string,
  ttlSeconds: number | 'max',
): Promise<Result<CatalogCacheSettings>> {
  if (!CACHE_LENGTHS.includes(ttlSeconds)) {
    return failure('Pick 10 minutes, 1 hour, 1 day, 1 week or as long as possible.')
  }
  return toResult(async () => {
    await resolveEditableStore(storeId, myStores)
    const path = `${getStoreApiPath(storeId)}/cache`
    const saved = await sendAndVerify(
      () => requestChange('PUT', path, { ttlSeconds }),
      async () => {
        const response = await tessly.get(path)
        const { ttlSeconds: savedSeconds, maxSeconds } = toCatalogCache(response)
        const expectedSeconds = ttlSeconds === 'max' ? maxSeconds : ttlSeconds
        return savedSeconds === expectedSeconds ? response : null
      },
    )
    return toCatalogCache(saved)
  }, cacheErrorText)
}

/** Clears the store app's product cache, so that the app loads all products from the shop again. */
export function clearCatalogCache(storeId: string): Promise<Result<Pick<CatalogCacheSettings, 'catalogVersion'>>> {
  return toResult(async () => {
    await resolveEditableStore(storeId, myStores)
    const clear = () => requestChange('POST', `${getStoreApiPath(storeId)}/cache/clear`, {})
    // Clearing twice does no harm, so simply repeat the request if the response was lost.
    return { catalogVersion: toCatalogVersion(await sendAndVerify(clear, clear)) }
  }, cacheErrorText)
}

function toCatalogCache(response: JsonRecord): CatalogCacheSettings {
  return {
    ttlSeconds: positive(response.ttlSeconds) ?? ONE_DAY,
    maxSeconds: positive(response.maxSeconds) ?? THIRTY_DAYS,
    catalogVersion: toCatalogVersion(response),
  }
}

const positive = (value: unknown) => (typeof value === 'number' && Number.isFinite(value) && value > 0 ? value : null)

const toCatalogVersion = ({ catalogVersion }: JsonRecord) => (catalogVersion == null ? null : String(catalogVersion))

const cacheErrorText = (error: unknown) =>
  isMissingRouteError(error) ? 'Store data speed settings are not switched on for this store yet.' : errorText(error)
