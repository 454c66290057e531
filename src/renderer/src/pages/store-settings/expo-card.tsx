import { useState } from 'react'
import { message, t } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { recordOrEmpty, stringOrEmpty } from '#shared/records'
import { Field, StatusDot, TextField, useConfirm, useFormFields } from '#window/controls'
import { fetchFromService } from '#window/data'
import { refreshHealth } from '#window/status'
import { ConnectionForm } from './connection'
import styles from './settings.module.css'
import { defineStoreSetting, SettingsCard, useStoreSetting } from './settings-card'

const accountSetting = defineStoreSetting(async (storeId) => {
  const { connected, expo } = recordOrEmpty(await fetchFromService(`/stores/${storeId}/expo-status`))
  const { accountName, projectSlug } = recordOrEmpty(expo)
  return {
    isConnected: connected === true,
    account: stringOrEmpty(accountName),
    project: stringOrEmpty(projectSlug),
  }
})

/** Connects the merchant's own Expo account, which is required for building the app. */
export function ExpoCard({ store }: { store: StoreSummary }) {
  const { id: storeId, name } = store
  const card = useStoreSetting(accountSetting, storeId)
  const { change, state } = card
  const { confirm, dialog } = useConfirm()
  const [isOpen, setOpen] = useState(false)
  const fields = useFormFields(
    // Keep the project when the merchant only replaces the token: updates only reach apps from the same project.
    { token: '', account: '', project: state.value?.project || slugOf(name) },
    { required: ['token', 'account'], hasError: card.hasError },
  )
  const { values, getFieldProps } = fields

  async function connect() {
    const { project } = values
    const token = values.token.trim()
    const account = values.account.trim()
    fields.markMissing()
    // The project name can't be missing: `slugOf` has a default.
    if (!token || !account) {
      return card.showError(t('The access token, account name and project name are all needed.'))
    }
    const request = { expoAccessToken: token, expoAccountName: account, expoProjectSlug: project }
    const isDone = await change(() => window.tessly.api.post(`/stores/${storeId}/expo-connect`, request), {
      isMade: (current) => current.isConnected && current.account === account && current.project === project,
      successMessage: message('Your Expo account is connected.'),
    })
    if (!isDone) return
    setOpen(false)
    fields.clear('token')
    void refreshHealth(storeId)
  }

  async function disconnect() {
    const question = t('Disconnect your Expo account? You will not be able to build until you connect one again.')
    if (!(await confirm(question, { isDanger: true }))) return
    const isDone = await change(() => window.tessly.api.del(`/stores/${storeId}/expo-disconnect`), {
      isMade: ({ isConnected }) => !isConnected,
      successMessage: message('Expo is disconnected.'),
      keepsControlsEnabled: true,
    })
    if (isDone) void refreshHealth(storeId)
  }

  return (
    <SettingsCard
      title={t('Expo build account')}
      note={t(
        'Your app is built with your own Expo account. Create an access token on Expo’s website and paste it here. You only need to do this once.',
      )}
      card={card}
    >
      {({ isConnected, account, project }) => (
        <>
          <p className={styles.state}>
            <StatusDot tone={isConnected ? 'ok' : 'muted'} />
            {isConnected
              ? t('Connected as @{account}, project {slug}.', { account, slug: project })
              : t('Not connected.')}
          </p>
          <ConnectionForm
            isBusy={card.isBusy}
            isOpen={isOpen}
            onToggle={setOpen}
            label={isConnected ? t('Use a different account') : t('Connect Expo')}
            disconnect={isConnected && { label: t('Disconnect'), onClick: disconnect }}
            onSubmit={connect}
          >
            <Field label={t('Expo access token')} isWide>
              <TextField {...fields.getSecretProps('token')} />
            </Field>
            <Field label={t('Expo account name')}>
              <TextField {...getFieldProps('account')} />
            </Field>
            <Field label={t('Project name')}>
              <TextField
                {...getFieldProps('project')}
                onChange={(event) => fields.setValue('project', slugOf(event.target.value))}
              />
            </Field>
          </ConnectionForm>
          {dialog}
        </>
      )}
    </SettingsCard>
  )
}

/** Converts any text to an Expo project name, such as "my-store". */
export function slugOf(text: string): string {
  const slug = text
    .toLowerCase()
    .replace(/[^a-z\d]+/g, '-')
    .replace(/^-+|-+$/g, '')
  return slug.slice(0, 40) || 'my-app'
}
