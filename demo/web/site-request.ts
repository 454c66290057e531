/** A request for a page of the demo's web. */
export interface SiteRequest {
  /** Without the leading slash. */
  path: string
  query: URLSearchParams
  /** URL of the demo's service. */
  origin: string
}
