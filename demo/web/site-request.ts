/** A request to one of the demo's websites. */
export interface SiteRequest {
  /** The path of the URL, without the leading slash. */
  path: string
  query: URLSearchParams
  /** URL of the demo's service. */
  origin: string
}
