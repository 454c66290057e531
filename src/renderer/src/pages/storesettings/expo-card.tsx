import { type FormEvent, useId, useState } from 'react'
import type { StoreSummary } from '../../../../shared/account'
import { recordOr, textOr } from '../../../../shared/records'
import { failure } from '../../../../shared/result'
import { addresses } from '../../addresses'
import { Button, TextField, useQuestion } from '../../controls'
import { t } from '../../i18n/translate'
import { createReading, useReading } from '../../reading'
import { settleStart } from '../../release'
import { readService } from '../../service'
import { refreshHealth } from '../../status'
import styles from './expo-card.module.css'
import { SettingsCard, useCardActions } from './settings-card'

interface ExpoAccount {
  connected: boolean
  accountName: string
  projectSlug: string
}

const accounts = createReading(readAccount)

async function readAccount(storeId: string): Promise<ExpoAccount> {
  const answer = recordOr(await readService(`/stores/${storeId}/expo-status`))
  const { accountName, projectSlug } = recordOr(answer.expo)
  return { connected: answer.connected === true, accountName: textOr(accountName), projectSlug: textOr(projectSlug) }
}

/** The merchant's own Expo account, on which the store's app is built. */
export function ExpoCard({ store }: { store: StoreSummary }) {
  const { id: storeId, name } = store
  const known = useReading(accounts, storeId)
  const { isBusy, outcome, setOutcome, run } = useCardActions()
  const { ask, dialog } = useQuestion()
  const [isOpen, setOpen] = useState(false)
  const [typed, setTyped] = useState({ token: '', account: '', project: slugOf(name) })

  async function readAgain() {
    await Promise.all([accounts.refresh(storeId), refreshHealth(storeId)])
  }

  async function connect(event: FormEvent) {
    event.preventDefault()
    if (isBusy) return
    const project = slugOf(typed.project)
    const [token, account] = [typed.token.trim(), typed.account.trim()]
    setTyped({ ...typed, project })
    if (!token || !account) {
      setOutcome(failure(t('The access token, account name and project name are all needed.')))
      return
    }
    const request = { expoAccessToken: token, expoAccountName: account, expoProjectSlug: project }
    const isDone = await run(
      () =>
        settleStart(window.tessly.api.post(`/stores/${storeId}/expo-connect`, request), async () => {
          const now = await readAccount(storeId)
          return now.connected && now.accountName === account && now.projectSlug === project ? now : null
        }),
      t('Your Expo account is connected.'),
    )
    if (!isDone) return
    setOpen(false)
    setTyped((now) => ({ ...now, token: '' }))
    void readAgain()
  }

  async function disconnect() {
    if (!(await ask(t('Disconnect your Expo account? You will not be able to build until you connect one again.')))) {
      return
    }
    const isDone = await run(
      () =>
        settleStart(window.tessly.api.del(`/stores/${storeId}/expo-disconnect`), async () => {
          const now = await readAccount(storeId)
          return now.connected ? null : now
        }),
      t('Expo is disconnected.'),
    )
    if (isDone) void readAgain()
  }

  return (
    <SettingsCard
      title={t('Expo build account')}
      note={t(
        'Your app is built on your own Expo account. Make an access token on Expo’s web site and paste it here once.',
      )}
      known={known}
      onTryAgain={readAgain}
      outcome={outcome}
    >
      {({ connected, accountName, projectSlug }) => (
        <>
          <p>
            {connected
              ? t('Connected as @{account}, project {slug}.', { account: accountName, slug: projectSlug })
              : t('Not connected.')}
          </p>
          {isOpen ? (
            <ExpoForm
              typed={typed}
              isBusy={isBusy}
              onType={(change) => setTyped({ ...typed, ...change })}
              onSend={connect}
              onClose={() => setOpen(false)}
            />
          ) : (
            <div className={styles.actions}>
              <Button disabled={isBusy} onClick={() => setOpen(true)}>
                {connected ? t('Use a different account') : t('Connect Expo')}
              </Button>
              {connected && (
                <Button look="danger" busy={isBusy} onClick={disconnect}>
                  {t('Disconnect')}
                </Button>
              )}
            </div>
          )}
          {dialog}
        </>
      )}
    </SettingsCard>
  )
}

interface Typed {
  token: string
  account: string
  project: string
}

interface ExpoFormProps {
  typed: Typed
  isBusy: boolean
  onType: (change: Partial<Typed>) => void
  onSend: (event: FormEvent) => void
  onClose: () => void
}

function ExpoForm({ typed, isBusy, onType, onSend, onClose }: ExpoFormProps) {
  const id = useId()
  return (
    <form className={styles.form} onSubmit={onSend}>
      <label htmlFor={`${id}-token`}>{t('Expo access token')}</label>
      <TextField
        id={`${id}-token`}
        type="password"
        autoComplete="new-password"
        autoFocus
        value={typed.token}
        onChange={(event) => onType({ token: event.target.value })}
      />
      <label htmlFor={`${id}-account`}>{t('Expo account name')}</label>
      <TextField
        id={`${id}-account`}
        autoComplete="off"
        spellCheck={false}
        value={typed.account}
        onChange={(event) => onType({ account: event.target.value })}
      />
      <label htmlFor={`${id}-project`}>{t('Project name')}</label>
      <TextField
        id={`${id}-project`}
        autoComplete="off"
        spellCheck={false}
        value={typed.project}
        onChange={(event) => onType({ project: event.target.value })}
        onBlur={() => onType({ project: slugOf(typed.project) })}
      />
      <div className={styles.actions}>
        <Button type="submit" look="primary" busy={isBusy}>
          {isBusy ? t('Connecting…') : t('Connect')}
        </Button>
        <Button disabled={isBusy} onClick={onClose}>
          {t('Cancel')}
        </Button>
        <a href={addresses.TSL_EXPO_URL} target="_blank" rel="noreferrer">
          {t('Open Expo')} ↗
        </a>
      </div>
    </form>
  )
}

/** Any text as the name of a project at Expo. */
export function slugOf(text: string): string {
  const slug = text
    .toLowerCase()
    .replace(/[^a-z\d]+/g, '-')
    .replace(/^-+|-+$/g, '')
  return slug.slice(0, 40) || 'my-app'
}
