/**
 * Types that browsers and Node.js have in common. Only used to type-check pure code (`shared` and the core's rules);
 * all other code uses the real types.
 */
declare class URL {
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

declare class TextEncoder {
  encodeInto(source: string, destination: Uint8Array): { read: number; written: number }
}

declare function structuredClone<Value>(value: Value): Value

// Node.js modules with pure functions, which the core's rules may import.
declare module 'node:crypto' {
  export function createHash(algorithm: 'sha1'): { update(data: string): { digest(encoding: 'hex'): string } }
}
declare module 'node:util' {
  export function isDeepStrictEqual(a: unknown, b: unknown): boolean
}
