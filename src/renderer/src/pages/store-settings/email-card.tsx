import { useState } from 'react'
import { message, t, tr } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { isEmailAddress } from '#shared/email-address'
import { recordOrEmpty, stringOrEmpty, toComparableText } from '#shared/records'
import { CardRow, Select, useConfirm } from '#window/controls'
import { fetchFromService } from '#window/data'
import { appConfig } from '../../app-config'
import {
  getMailServerSettings,
  MailServerFields,
  MISSING_MAIL_SERVER_FIELDS_MESSAGE,
  useMailServerForm,
} from '../../mail-server'
import { ConnectionForm } from './connection'
import styles from './settings.module.css'
import { defineStoreSetting, SettingsCard, useStoreSetting } from './settings-card'
import { TestMessageForm } from './test-message'

interface EmailSender {
  /** `MANAGED` for the service's own sender, `CUSTOM_SMTP` for the merchant's server. */
  mode: string
  server: { host: string; port: string; from: string } | null
  managed: { name: string; email: string }
}

const senderSetting = defineStoreSetting(async (storeId): Promise<EmailSender> => {
  const { mode, smtp, managed } = recordOrEmpty(await fetchFromService(`/stores/${storeId}/email-config`))
  const { configured, host, port, from } = recordOrEmpty(smtp)
  const { fromName, fromEmail } = recordOrEmpty(managed)
  return {
    mode: stringOrEmpty(mode) || 'MANAGED',
    server:
      configured === true
        ? { host: stringOrEmpty(host), port: toComparableText(port), from: stringOrEmpty(from) }
        : null,
    managed: { name: stringOrEmpty(fromName), email: stringOrEmpty(fromEmail) },
  }
})

/** Sets who sends the store's emails to shoppers: the service, or the merchant's own server. */
export function EmailCard({ store }: { store: StoreSummary }) {
  const path = `/stores/${store.id}`
  const card = useStoreSetting(senderSetting, store.id)
  const { isBusy, change } = card
  const { confirm, dialog } = useConfirm()
  const [isOpen, setOpen] = useState(false)
  const form = useMailServerForm(card.hasError)

  async function changeMode(mode: string, { server }: EmailSender) {
    if (mode === 'CUSTOM_SMTP' && !server) return setOpen(true)
    await change(() => window.tessly.api.put(`${path}/email-config`, { mode }), {
      isMade: (current) => current.mode === mode,
      successMessage: mode === 'MANAGED' ? message('Using Tessaly’s sender.') : message('Using your own email server.'),
    })
  }

  async function connect() {
    form.markMissing()
    const settings = getMailServerSettings(form)
    if (!settings) return card.showError(tr(MISSING_MAIL_SERVER_FIELDS_MESSAGE))
    const { host, port, from } = settings
    const request = { ...settings, pass: settings.pass.trim() }
    const isDone = await change(() => window.tessly.api.post(`${path}/smtp-connect`, request), {
      isMade: ({ server }) => server?.host === host && server.port === String(port) && server.from === from,
      successMessage: message('Your own email server is connected. Emails now go out through it.'),
    })
    if (!isDone) return form.markInvalid()
    setOpen(false)
    form.clear('pass')
  }

  async function disconnect() {
    if (!(await confirm(t('Remove your email server? Emails will go back to Tessaly’s sender.'), { isDanger: true })))
      return
    await change(() => window.tessly.api.del(`${path}/smtp-disconnect`), {
      isMade: ({ server }) => server === null,
      successMessage: message('Removed. Using Tessaly’s sender.'),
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
          <CardRow label={t('Send from')}>
            <Select
              label={t('Send from')}
              value={sender.mode}
              options={[
                { value: 'MANAGED', label: t('Tessaly’s sender') },
                { value: 'CUSTOM_SMTP', label: t('My own email server') },
              ]}
              disabled={isBusy}
              onChange={(mode) => changeMode(mode, sender)}
            />
          </CardRow>
          <p className={styles.state}>{senderLine(sender)}</p>
          <ConnectionForm
            isBusy={isBusy}
            isOpen={isOpen}
            onToggle={setOpen}
            label={sender.server ? t('Change server') : t('Connect my email server')}
            disconnect={sender.server !== null && { label: t('Remove'), onClick: disconnect }}
            onSubmit={connect}
          >
            <MailServerFields form={form} store={store} />
          </ConnectionForm>
          <TestMessageForm
            card={card}
            type="email"
            isValid={isEmailAddress}
            placeholder={t('Send a test email to…')}
            successMessage={(email) => message('Test email sent to {email}.', { email })}
            send={(to) => window.tessly.api.post(`${path}/email-test`, { to })}
            onSent={card.reload}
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
    email: managed.email || appConfig.TSL_SENDER_EMAIL,
  })
}
