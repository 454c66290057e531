import { type FormEvent, useState } from 'react'
import { t } from '#i18n/translate'
import { isRecord, nonEmptyStringOrNull, tryParseJson } from '#shared/records'
import { Button, FileDrop, Notice } from '#window/controls'
import { createTasksHook, verifyChange } from '#window/data'
import { fetchPlayCredentials, playCredentialsQuery } from '../publish-data'
import styles from './forms.module.css'

interface ServiceAccountFormProps {
  appId: string
  /** Called with the email address of the service account. */
  onSaved: (email: string) => void
}

interface KeyFile {
  name: string
  email: string
  /** The file's content, including the private key. Only ever sent to the service, once. */
  text: string
}

/** The running save, and the error of the last one. */
const useSaveTasks = createTasksHook<string>()

/** Connects Google Play with a service account key, for merchants who can't use the Google sign-in yet. */
export function ServiceAccountForm({ appId, onSaved }: ServiceAccountFormProps) {
  const [file, setFile] = useState<KeyFile | null>(null)
  const { busy, outcome: error, setOutcome: setError, run } = useSaveTasks(appId)
  const isSaving = busy.length > 0

  async function pick([selected]: File[]) {
    if (!selected) return
    setError(null)
    const text = await selected.text().catch(() => '')
    const key = tryParseJson(text)
    if (key === undefined) return setError(t('That file is not valid JSON.'))
    const isKey = isRecord(key) && key.type === 'service_account' && Boolean(key.private_key)
    const email = isKey && nonEmptyStringOrNull(key.client_email)
    if (email) return setFile({ name: selected.name, email, text })
    setError(
      t(
        'That is not a Google service-account key. It should be the JSON file downloaded from Google Cloud → IAM → Service accounts → Keys.',
      ),
    )
  }

  async function save({ email, text }: KeyFile) {
    async function findSavedKey() {
      const current = await fetchPlayCredentials(appId)
      return current.serviceAccountEmail === email ? current : null
    }
    // The service only reports the email address of a key, so it can't confirm that a new key with the same address was
    // saved.
    const hasSameEmail = playCredentialsQuery.getCached(appId)?.serviceAccountEmail === email
    const body = { platform: 'ANDROID', serviceAccountJson: text }
    const request = window.tessly.api.put(`/apps/${appId}/store-credentials`, body)
    const result = await verifyChange(request, hasSameEmail ? null : findSavedKey)
    setFile(null)
    if (!result.ok) return result.error || t('Could not save the service account.')
    onSaved(email)
    return null
  }

  function submit(event: FormEvent) {
    event.preventDefault()
    if (file && !isSaving) void run('save', () => save(file))
  }

  return (
    <form className={styles.form} onSubmit={submit}>
      <p>
        {t(
          'The Google sign-in is not available on your account yet. You can instead upload a service-account key with access to your Play Console (Google Cloud → IAM → Service accounts → Keys → JSON).',
        )}
      </p>
      {file ? (
        <p className={styles.file}>
          <bdi>{file.name}</bdi>
          <span>{file.email}</span>
          <Button variant="link" size="small" disabled={isSaving} onClick={() => setFile(null)}>
            {t('Remove')}
          </Button>
        </p>
      ) : (
        <FileDrop
          accept="application/json,.json"
          label={t('Choose the service-account .json')}
          disabled={isSaving}
          onFiles={pick}
        />
      )}
      {error !== null && <Notice tone="error">{error}</Notice>}
      <footer>
        <Button type="submit" variant="primary" size="small" busy={isSaving} disabled={!file && !isSaving}>
          {isSaving ? t('Saving…') : t('Save key')}
        </Button>
      </footer>
    </form>
  )
}
