import { HttpError } from '../http-error'
import { type RouteRequest, RouteResponse } from '../router'

/** Throws if a form was sent from another website. The demo's own pages need no sign-in that would prevent this. */
export function assertOwnForm({ headers }: RouteRequest): void {
  if (headers['sec-fetch-site'] === 'cross-site') throw new HttpError(403, 'This was sent from another web site.')
}

/** Parses a form from the demo's own pages. Throws if it was sent from another website. */
export function parseForm(call: RouteRequest): Record<string, string> {
  assertOwnForm(call)
  const fields = [...new URLSearchParams(call.body.toString('utf8'))]
  return Object.fromEntries(fields.map(([name, value]) => [name, value.trim()]))
}

/** Redirects after a form was submitted, so that reloading the page doesn't submit it again. */
export const redirectTo = (path: string) => new RouteResponse('', { status: 303, headers: { Location: path } })

/** Redirects to a page, which then shows that the form was saved. */
export const savedAt = (path: string) => redirectTo(`${path}?saved`)
export const isSaved = ({ query }: RouteRequest) => query.has('saved')
