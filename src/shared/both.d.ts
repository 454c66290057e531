/** What the page and Node.js both have. Only this folder's own check reads it: elsewhere the real types stand. */
declare class URL {
  static canParse(url: string, base?: string): boolean
  constructor(url: string, base?: string)
  readonly hostname: string
  readonly host: string
  readonly href: string
  readonly origin: string
  readonly pathname: string
  readonly protocol: string
  readonly search: string
  readonly searchParams: { get(name: string): string | null; has(name: string): boolean }
}
