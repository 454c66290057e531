/** One look at a page of the demo's web. */
export interface SiteCall {
  /** Without the slash at its beginning. */
  path: string
  query: URLSearchParams
  /** The address of the demo's service. */
  origin: string
}
