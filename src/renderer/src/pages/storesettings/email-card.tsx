import { useState } from 'react'
import type { StoreSummary } from '../../../../shared/account'
import { asText, recordOr, textOr } from '../../../../shared/records'
import { addresses } from '../../addresses'
import { Button, CardRow, Select, TextField, useQuestion } from '../../controls'
import { t } from '../../i18n/translate'
import { readService } from '../../service'
import { Connection, Field, useFields } from './connection'
import { createSetting, SettingsCard, useSetting } from './settings-card'
import { TestMessage } from './test-message'

interface EmailSender {
  /** `MANAGED` is the service's own sender, `CUSTOM_SMTP` the merchant's server. */
  mode: string
  server: { host: string; port: string; from: string } | null
  managed: { name: string; email: string }
}

const senders = createSetting(async (storeId): Promise<EmailSender> => {
  const { mode, smtp, managed } = recordOr(await readService(`/stores/${storeId}/email-config`))
  const { configured, host, port, from } = recordOr(smtp)
  const { fromName, fromEmail } = recordOr(managed)
  return {
    mode: textOr(mode) || 'MANAGED',
    server: configured === true ? { host: textOr(host), port: asText(port), from: textOr(from) } : null,
    managed: { name: textOr(fromName), email: textOr(fromEmail) },
  }
})

/** The usual port of mail servers that take mail from their own customers. */
const MAIL_PORT = 587

/** From where shoppers get the store's e-mails. */
export function EmailCard({ store }: { store: StoreSummary }) {
  const path = `/stores/${store.id}`
  const card = useSetting(senders, store.id)
  const { isBusy, change } = card
  const { ask, dialog } = useQuestion()
  const [isOpen, setOpen] = useState(false)
  const fields = useFields({ host: '', port: String(MAIL_PORT), user: '', pass: '', from: '', fromName: '' })
  const { typed, fieldOf } = fields

  async function choose(mode: string, { server }: EmailSender) {
    if (mode === 'CUSTOM_SMTP' && !server) return setOpen(true)
    await change(() => window.tessly.api.put(`${path}/email-config`, { mode }), {
      isMade: (now) => now.mode === mode,
      done: () => (mode === 'MANAGED' ? t('Using Tessaly’s sender.') : t('Using your own email server.')),
    })
  }

  async function connect() {
    // A password may begin or end with a space.
    const { pass } = typed
    const host = typed.host.trim()
    const user = typed.user.trim()
    const from = typed.from.trim()
    const fromName = typed.fromName.trim()
    if (!host || !user || !from || !pass.trim()) {
      return card.refuse(t('Host, username, password and sender email are all needed.'))
    }
    const port = Number.parseInt(typed.port, 10) || MAIL_PORT
    const request = { host, port, user, pass, from, ...(fromName && { fromName }) }
    const isDone = await change(() => window.tessly.api.post(`${path}/smtp-connect`, request), {
      isMade: ({ server }) => server?.host === host && server.port === String(port) && server.from === from,
      done: (now) =>
        now?.mode === 'CUSTOM_SMTP' && now.server
          ? t('Your own email server is connected. Emails now go out through it.')
          : t('Your own email server is connected.'),
    })
    if (!isDone) return
    setOpen(false)
    fields.put('pass', '')
  }

  async function disconnect() {
    if (!(await ask(t('Remove your email server? Emails will go back to Tessaly’s sender.')))) return
    await change(() => window.tessly.api.del(`${path}/smtp-disconnect`), {
      isMade: ({ server }) => server === null,
      done: () => t('Removed. Using Tessaly’s sender.'),
    })
  }

  return (
    <SettingsCard
      title={t('Email (SMTP)')}
      note={t('The email your shoppers get, such as sign-in codes. Use Tessaly’s sender, or your own email server.')}
      card={card}
    >
      {(sender) => (
        <>
          <CardRow label={t('Send from')} hint={senderLine(sender)}>
            <Select
              label={t('Send from')}
              value={sender.mode}
              options={[
                { value: 'MANAGED', label: t('Tessaly’s sender') },
                { value: 'CUSTOM_SMTP', label: t('My own email server') },
              ]}
              disabled={isBusy}
              onChange={(mode) => choose(mode, sender)}
            />
          </CardRow>
          <Connection
            isOpen={isOpen}
            onOpen={setOpen}
            isBusy={isBusy}
            label={sender.server ? t('Change server') : t('Connect my email server')}
            end={
              sender.server && (
                <Button look="danger" disabled={isBusy} onClick={disconnect}>
                  {t('Remove')}
                </Button>
              )
            }
            onSend={connect}
          >
            <Field label={t('Server (host)')}>
              <TextField {...fieldOf('host')} placeholder="smtp.example.com" autoFocus />
            </Field>
            <Field label={t('Port')}>
              <TextField {...fieldOf('port')} inputMode="numeric" />
            </Field>
            <Field label={t('Username')}>
              <TextField {...fieldOf('user')} />
            </Field>
            <Field label={t('Password')}>
              <TextField {...fields.secretOf('pass')} />
            </Field>
            <Field label={t('Sender email')}>
              <TextField {...fieldOf('from')} placeholder={`hello@${hostOf(store.url)}`} />
            </Field>
            <Field label={t('Sender name (optional)')}>
              <TextField {...fieldOf('fromName')} />
            </Field>
          </Connection>
          <TestMessage
            card={card}
            type="email"
            placeholder={t('Send a test email to…')}
            done={(email) => t('Test email sent to {email}.', { email })}
            send={(to) => window.tessly.api.post(`${path}/email-test`, { to })}
            onSent={card.readAgain}
          />
          {dialog}
        </>
      )}
    </SettingsCard>
  )
}

function senderLine({ mode, server, managed }: EmailSender): string {
  if (mode === 'CUSTOM_SMTP' && server) return t('{host}, port {port}, as {from}', server)
  return t('From {name} <{email}>', {
    name: managed.name || t('Your store'),
    email: managed.email || addresses.TSL_SENDER_EMAIL,
  })
}

const hostOf = (url: string | null) =>
  url && URL.canParse(url) ? new URL(url).hostname.replace(/^www\./, '') : 'example.com'
