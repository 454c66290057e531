/** How long the store app caches products before it reloads them from the shop. */
export interface CatalogCache {
  ttlSeconds: number
  maxSeconds: number
  catalogVersion: string | null
}
