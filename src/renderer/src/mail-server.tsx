import { message, t } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { isEmailAddress } from '#shared/email-address'
import { toAsciiDigits } from '#shared/local-number'
import { isHostName, parseUrl } from '#shared/parse-url'
import { Field, TextField, useFormFields } from '#window/controls'
import { createDraftHook } from '#window/data'

/** The standard SMTP submission port. */
const MAIL_PORT = 587
const MAX_PORT = 65_535

/** Shown in the form while a required field is empty. */
export const MISSING_MAIL_SERVER_FIELDS_MESSAGE = message('Host, username, password and sender email are all needed.')

/** Drafts of the form per store, shared by all pages that connect a mail server. */
const useDraft = createDraftHook({})

export const useMailServerForm = (storeId: string, isRefused: boolean) =>
  useFormFields(
    { host: '', port: String(MAIL_PORT), user: '', pass: '', from: '', fromName: '' },
    {
      needed: ['host', 'user', 'pass', 'from'],
      isRight: {
        host: isHostName,
        port: (port) => parsePort(port) > 0 && parsePort(port) <= MAX_PORT,
        from: isEmailAddress,
      },
      isRefused,
      draft: useDraft(storeId),
    },
  )

type MailServerForm = ReturnType<typeof useMailServerForm>

/** Returns the settings of the merchant's mail server for the service; null while a required field is empty. */
export function getMailServerSettings({ typed }: MailServerForm) {
  // Not trimmed, since a password may begin or end with a space.
  const { pass } = typed
  const host = typed.host.trim()
  const user = typed.user.trim()
  const from = typed.from.trim()
  const fromName = typed.fromName.trim()
  if (!host || !user || !from || !pass.trim()) return null
  return { host, port: parsePort(typed.port), user, pass, from, ...(fromName && { fromName }) }
}

const parsePort = (text: string) => Number.parseInt(toAsciiDigits(text), 10) || MAIL_PORT

interface MailServerFieldsProps {
  form: MailServerForm
  store: StoreSummary
}

export function MailServerFields({ form, store }: MailServerFieldsProps) {
  const { fieldOf, secretOf } = form
  return (
    <>
      <Field label={t('Server (host)')}>
        <TextField {...fieldOf('host')} placeholder="smtp.example.com" />
      </Field>
      <Field label={t('Port')}>
        <TextField {...fieldOf('port')} inputMode="numeric" />
      </Field>
      <Field label={t('Username')}>
        <TextField {...fieldOf('user')} />
      </Field>
      <Field label={t('Password')}>
        <TextField {...secretOf('pass')} />
      </Field>
      <Field label={t('Sender email')}>
        <TextField {...fieldOf('from')} placeholder={`hello@${getStoreDomain(store)}`} />
      </Field>
      <Field label={t('Sender name (optional)')}>
        <TextField {...fieldOf('fromName')} />
      </Field>
    </>
  )
}

/** Returns the store's domain, such as "example.com", for sample e-mail addresses. */
export const getStoreDomain = ({ url }: StoreSummary): string =>
  parseUrl(url ?? '')?.hostname.replace(/^www\./, '') ?? 'example.com'
