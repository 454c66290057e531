import { Refusal } from '../refusal'
import { type Call, Reply } from '../router'

/** What a form of the demo's own pages sends. The pages know who sits here, so no other site may send it for them. */
export function formOf({ body, headers }: Call): Record<string, string> {
  if (headers['sec-fetch-site'] === 'cross-site') throw new Refusal(403, 'This was sent from another web site.')
  const fields = [...new URLSearchParams(body.toString('utf8'))]
  return Object.fromEntries(fields.map(([name, value]) => [name, value.trim()]))
}

/** Shows a page after a form was sent, so that renewing it sends nothing again. */
export const goTo = (path: string) => new Reply('', { status: 303, headers: { Location: path } })

/** The same for a page that says that what was sent is saved. */
export const savedAt = (path: string) => goTo(`${path}?saved`)
export const isSaved = ({ query }: Call) => query.has('saved')
