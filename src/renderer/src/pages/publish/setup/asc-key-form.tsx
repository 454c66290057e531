import { type ReactNode, useId } from 'react'
import { t } from '#i18n/translate'
import { Button, CancelButton, ExternalLinkArrow, FileDrop, Notice, TextField } from '#window/controls'
import { PRIVATE_KEY_HEADER, type SavedAppleKey, useAppleKeyForm } from '#window/health'
import { appConfig } from '../../../app-config'
import styles from './asc-key-form.module.css'
import shared from './forms.module.css'

interface AscKeyFormProps {
  appId: string
  onSaved: (key: SavedAppleKey) => void
  /** Called if the key was not saved, also after the merchant has closed the form. */
  onFailed: () => void
  /** Undefined if the merchant can't continue without a new key. */
  onCancel?: () => void
}

/** The form to link an App Store Connect API key, with instructions for creating one. */
export function AscKeyForm({ appId, onSaved, onFailed, onCancel }: AscKeyFormProps) {
  const form = useAppleKeyForm(appId, {
    notAKey: t('That does not look like a .p8 key — it should start with {begin}.', { begin: PRIVATE_KEY_HEADER }),
    onSaved,
    onFailed,
  })
  const { fields, isSaving } = form
  return (
    <form
      className={shared.form}
      onSubmit={(event) => {
        event.preventDefault()
        void form.save()
      }}
    >
      <ol className={styles.guide}>
        <li>
          {t('In App Store Connect, open Users and Access → Integrations → App Store Connect API.')}{' '}
          <Button
            variant="link"
            size="small"
            onClick={() => window.tessly.openExternal(`${appConfig.TSL_APP_STORE_CONNECT_URL}/access/integrations/api`)}
          >
            {t('Open')}
            <ExternalLinkArrow />
          </Button>
        </li>
        <li>{t('Click Generate API Key, name it, and give it the Admin role.')}</li>
        <li>{t('Download the .p8 — Apple only lets you download it once.')}</li>
        <li>{t('Copy the Key ID and Issuer ID shown on that page.')}</li>
      </ol>
      <div className={styles.ids}>
        <IdField
          label={t('Key ID')}
          value={fields.keyId}
          placeholder="ABC123DEFG"
          problem={fields.keyId.trim() !== '' && !form.isKeyId && t('A Key ID is 10 letters and digits.')}
          onType={form.typeKeyId}
        />
        <IdField
          label={t('Issuer ID')}
          value={fields.issuerId}
          placeholder="57246542-96fe-1a63-e053-0824d011072a"
          problem={
            fields.issuerId.trim() !== '' && !form.isIssuerId && t('An Issuer ID looks like 8-4-4-4-12 hex characters.')
          }
          onType={form.typeIssuerId}
        />
      </div>
      <div className={styles.field}>
        <span>{t('Private key (.p8)')}</span>
        {fields.file ? (
          <p className={shared.file}>
            <bdi>{fields.file.name}</bdi>
            <span>{t('Read, not shown. Encrypted at rest once saved.')}</span>
            <Button variant="link" size="small" disabled={isSaving} onClick={form.dropFile}>
              {t('Remove')}
            </Button>
          </p>
        ) : (
          <FileDrop
            accept=".p8,application/pkcs8,text/plain"
            label={t('Choose AuthKey_XXXXXXXXXX.p8')}
            onFiles={form.pick}
          />
        )}
      </div>
      <p>
        {t(
          'We store this ourselves rather than on Expo: it is what lets us read your App Store status, upload builds, and turn on notification images in your iPhone pushes.',
        )}
      </p>
      {form.error !== null && <Notice tone="error">{form.error}</Notice>}
      <footer>
        {onCancel && <CancelButton size="small" isBusy={isSaving} onClick={onCancel} />}
        <Button type="submit" variant="primary" size="small" busy={isSaving} disabled={!form.isComplete}>
          {isSaving ? t('Checking with Apple…') : t('Link and verify')}
        </Button>
      </footer>
    </form>
  )
}

interface IdFieldProps {
  label: string
  value: string
  placeholder: string
  problem: ReactNode
  onType: (value: string) => void
}

function IdField({ label, value, placeholder, problem, onType }: IdFieldProps) {
  const id = useId()
  return (
    <div className={styles.field}>
      <label htmlFor={id}>{label}</label>
      <TextField
        id={id}
        value={value}
        placeholder={placeholder}
        dir="ltr"
        spellCheck={false}
        autoComplete="off"
        aria-invalid={Boolean(problem)}
        aria-describedby={problem ? `${id}-problem` : undefined}
        onChange={(event) => onType(event.target.value)}
      />
      {problem && (
        <p id={`${id}-problem`} className={styles.problem}>
          {problem}
        </p>
      )}
    </div>
  )
}
