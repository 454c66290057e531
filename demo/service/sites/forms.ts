import { Refusal } from '../refusal'
import { type Call, Reply } from '../router'

/** The fields of a form on the demo's own pages. These need no sign-in, so forms from other sites are rejected. */
export function formOf({ body, headers }: Call): Record<string, string> {
  if (headers['sec-fetch-site'] === 'cross-site') throw new Refusal(403, 'This was sent from another web site.')
  const fields = [...new URLSearchParams(body.toString('utf8'))]
  return Object.fromEntries(fields.map(([name, value]) => [name, value.trim()]))
}

/** Redirects after a form was sent, so that reloading the page doesn't send it again. */
export const redirectTo = (path: string) => new Reply('', { status: 303, headers: { Location: path } })

/** Redirects to a page that says that the form was saved. */
export const savedAt = (path: string) => redirectTo(`${path}?saved`)
export const isSaved = ({ query }: Call) => query.has('saved')
