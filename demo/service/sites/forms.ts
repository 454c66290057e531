import { HttpError } from '../http-error'
import { type RouteRequest, RouteResponse } from '../router'

/** Rejects a form from another website: the demo's own pages need no sign-in that would protect them. */
export function rejectCrossSiteForm({ headers }: RouteRequest): void {
  if (headers['sec-fetch-site'] === 'cross-site') throw new HttpError(403, 'This was sent from another web site.')
}

/** Parses a form from the demo's own pages. Rejects forms from other websites. */
export function parseForm(call: RouteRequest): Record<string, string> {
  rejectCrossSiteForm(call)
  const fields = [...new URLSearchParams(call.body.toString('utf8'))]
  return Object.fromEntries(fields.map(([name, value]) => [name, value.trim()]))
}

/** Redirects after a form was submitted, so that reloading the page doesn't submit it again. */
export const redirectTo = (path: string) => new RouteResponse('', { status: 303, headers: { Location: path } })

/** Redirects to a page, which then shows that the form was saved. */
export const savedAt = (path: string) => redirectTo(`${path}?saved`)
export const isSaved = ({ query }: RouteRequest) => query.has('saved')
