import { stringOrEmpty } from '#shared/records'
import { HttpError } from '../http-error'
import type { Route } from '../router'
import type { Service } from '../service'

/** API routes for messages to the support team and reports of failed assistant replies. */
export function supportRoutes({ stores }: Service): Route[] {
  return [
    {
      method: 'POST',
      path: '/api/contact',
      run: ({ json }) => {
        const fields = [json.name, json.email, json.subject, json.message]
        if (!fields.every((text) => stringOrEmpty(text).trim())) {
          throw new HttpError(400, 'Fill in your name, your email, a subject and a message.', 'INCOMPLETE')
        }
      },
    },
    {
      method: 'POST',
      path: '/api/stores/:storeId/assistant-logs',
      run: ({ account, params }) => void stores.open(account, params.storeId),
    },
  ]
}
