/** How long the store app caches products before it reloads them from the shop. */
export interface CatalogCacheSettings {
  ttlSeconds: number
  maxSeconds: number
  catalogVersion: string | null
}
