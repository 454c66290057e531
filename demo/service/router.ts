import type { IncomingHttpHeaders } from 'node:http'
import { isRecord, type JsonRecord } from '#shared/records'
import type { Account } from './accounts'
import { HttpError } from './http-error'

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'

/** The request that a route handles. */
export interface RouteRequest {
  method: string
  path: string
  params: Record<string, string>
  query: URLSearchParams
  headers: IncomingHttpHeaders
  body: Buffer
  /** The body as a JSON object; empty when there is none. */
  json: JsonRecord
  /** The signed-in account. Reading this property throws a 401 error if nobody is signed in, even on open routes. */
  account: Account
}

export interface Route {
  method: Method
  /** Such as `/api/stores/:storeId`, where segments with a colon are parameters. A final `*` matches the rest. */
  path: string
  /** Allows requests without a sign-in. All other API routes reject them. */
  open?: true
  run: (call: RouteRequest) => unknown
}

/**
 * A response with its own status, type or headers. Other values that routes return are sent as JSON with status 200.
 */
export class RouteResponse {
  constructor(
    readonly body: string | Uint8Array | JsonRecord | unknown[],
    readonly options: { status?: number; type?: string; headers?: Record<string, string> } = {},
  ) {}
}

export const page = (html: string, status = 200) =>
  new RouteResponse(html, { status, type: 'text/html; charset=utf-8' })

/** Returns the `limit` parameter of a request for a list; 50 by default. */
export const getLimit = (query: URLSearchParams) => Math.max(1, Number(query.get('limit')) || 50)

/** Finds the route for a request. Returns null for an unknown path, and `other-method` if only the method is wrong. */
export function findRoute(routes: readonly Route[], method: string, path: string) {
  let isKnownPath = false
  for (const route of routes) {
    const params = matchPath(route.path, path)
    if (!params) continue
    if (route.method === method || (method === 'HEAD' && route.method === 'GET')) return { route, params }
    isKnownPath = true
  }
  return isKnownPath ? 'other-method' : null
}

export function parseBody(body: Buffer, type: string | undefined): JsonRecord {
  if (body.length === 0 || !type?.includes('json')) return {}
  let value: unknown
  try {
    value = JSON.parse(body.toString('utf8'))
  } catch {
    throw new HttpError(400, 'The request is not valid JSON.', 'BAD_JSON')
  }
  if (!isRecord(value)) throw new HttpError(400, 'The request must be a JSON object.', 'BAD_JSON')
  return value
}

/**
 * Returns the parameters of a path, such as `id` for the pattern `/stores/:id`; null if the path doesn't match. A final
 * `*` matches all remaining segments, which are returned as `rest`.
 */
function matchPath(pattern: string, path: string): Record<string, string> | null {
  const patternSegments = pattern.split('/')
  const pathSegments = path.split('/')
  const params: Record<string, string> = {}
  if (patternSegments.at(-1) === '*') {
    patternSegments.pop()
    if (pathSegments.length <= patternSegments.length) return null
    params.rest = pathSegments.splice(patternSegments.length).join('/')
  }
  if (pathSegments.length !== patternSegments.length) return null
  for (const [index, segment] of patternSegments.entries()) {
    const value = pathSegments[index] ?? ''
    if (segment.startsWith(':') && value) {
      const text = tryDecode(value)
      if (text === null) return null
      params[segment.slice(1)] = text
    } else if (segment !== value) return null
  }
  return params
}

function tryDecode(text: string): string | null {
  try {
    return decodeURIComponent(text)
  } catch {
    return null
  }
}
