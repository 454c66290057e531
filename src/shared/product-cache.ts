/** How long the store app may keep its products before it asks the shop again. */
export interface CatalogCache {
  ttlSeconds: number
  maxSeconds: number
  catalogVersion: string | null
}
