/** How long the store app caches its products before it loads them from the shop again. */
export interface CatalogCache {
  ttlSeconds: number
  maxSeconds: number
  catalogVersion: string | null
}
