import { message, t } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { isEmailAddress } from '#shared/email-address'
import { toAsciiDigits } from '#shared/localized-number'
import { isHostName, parseUrl } from '#shared/parse-url'
import { Field, TextField, useFormFields } from '#window/controls'

/** The standard SMTP submission port. */
const DEFAULT_PORT = 587
const MAX_PORT = 65_535

/** Shown in the form while a required field is empty. */
export const MISSING_MAIL_SERVER_FIELDS_MESSAGE = message('Host, username, password and sender email are all needed.')

export const useMailServerForm = (hasError: boolean) =>
  useFormFields(
    { host: '', port: String(DEFAULT_PORT), user: '', pass: '', from: '', fromName: '' },
    {
      required: ['host', 'user', 'pass', 'from'],
      validators: {
        host: isHostName,
        port: (port) => parsePort(port) > 0 && parsePort(port) <= MAX_PORT,
        from: isEmailAddress,
      },
      hasError,
    },
  )

type MailServerForm = ReturnType<typeof useMailServerForm>

/** Returns the settings of the merchant's mail server for the service; null while a required field is empty. */
export function getMailServerSettings({ values }: MailServerForm) {
  // Not trimmed, since a password may begin or end with a space.
  const { pass } = values
  const host = values.host.trim()
  const user = values.user.trim()
  const from = values.from.trim()
  const fromName = values.fromName.trim()
  if (!host || !user || !from || !pass.trim()) return null
  return { host, port: parsePort(values.port), user, pass, from, ...(fromName && { fromName }) }
}

const parsePort = (text: string) => Number.parseInt(toAsciiDigits(text), 10) || DEFAULT_PORT

interface MailServerFieldsProps {
  form: MailServerForm
  store: StoreSummary
}

export function MailServerFields({ form, store }: MailServerFieldsProps) {
  const { getFieldProps, getSecretProps } = form
  return (
    <>
      <Field label={t('Server (host)')}>
        <TextField {...getFieldProps('host')} placeholder="smtp.example.com" />
      </Field>
      <Field label={t('Port')}>
        <TextField {...getFieldProps('port')} inputMode="numeric" />
      </Field>
      <Field label={t('Username')}>
        <TextField {...getFieldProps('user')} />
      </Field>
      <Field label={t('Password')}>
        <TextField {...getSecretProps('pass')} />
      </Field>
      <Field label={t('Sender email')}>
        <TextField {...getFieldProps('from')} placeholder={`hello@${getStoreDomain(store)}`} />
      </Field>
      <Field label={t('Sender name (optional)')}>
        <TextField {...getFieldProps('fromName')} />
      </Field>
    </>
  )
}

/** Returns the store's domain, such as "example.com", for sample email addresses. */
export const getStoreDomain = ({ url }: StoreSummary): string =>
  parseUrl(url ?? '')?.hostname.replace(/^www\./, '') ?? 'example.com'
