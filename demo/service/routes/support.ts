import { HttpError } from '../http-error'
import type { Route } from '../router'
import type { Service } from '../service'

interface Mail {
  at: string
  name: string
  email: string
  subject: string
  message: string
}

const MAX_ENTRIES = 200

/** API routes for messages to the support team and reports of failed assistant replies. Tests can read both lists. */
export function supportRoutes({ folder, now, stores }: Service): Route[] {
  const mail = folder.saved<Mail[]>('mail', () => [])
  const reports = folder.saved<{ at: string; storeId: string; record: unknown }[]>('assistant-logs', () => [])
  const timestamp = () => new Date(now()).toISOString()

  return [
    {
      method: 'POST',
      path: '/api/contact',
      run: ({ json }) => {
        const [name, email, subject, message] = [json.name, json.email, json.subject, json.message].map((text) =>
          typeof text === 'string' ? text.trim() : '',
        )
        if (!name || !email || !subject || !message) {
          throw new HttpError(400, 'Fill in your name, your email, a subject and a message.', 'INCOMPLETE')
        }
        mail.value = [{ at: timestamp(), name, email, subject, message }, ...mail.value].slice(0, MAX_ENTRIES)
        mail.save()
      },
    },
    {
      method: 'POST',
      path: '/api/stores/:storeId/assistant-logs',
      run: ({ account, params, json }) => {
        const { id } = stores.open(account, params.storeId)
        reports.value = [{ at: timestamp(), storeId: id, record: json.record }, ...reports.value].slice(0, MAX_ENTRIES)
        reports.save()
      },
    },
    { method: 'GET', path: '/demo/mail', run: () => ({ mail: mail.value }) },
    { method: 'GET', path: '/demo/assistant-logs', run: () => ({ reports: reports.value }) },
  ]
}
