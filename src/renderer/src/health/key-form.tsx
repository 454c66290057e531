import { useId } from 'react'
import { t } from '#i18n/translate'
import { Button, CancelButton, Notice, TextField } from '#window/controls'
import styles from './key-form.module.css'
import { useAppleKeyForm } from './use-key-form'

interface KeyFormProps {
  appId: string
  /** Called when the merchant is done. `isSaved` is false if they cancelled. */
  onDone: (isSaved: boolean) => void
}

/** A form that uploads a new App Store Connect key. The private key is discarded when the form closes. */
export function KeyForm({ appId, onDone }: KeyFormProps) {
  const id = useId()
  const form = useAppleKeyForm(appId, {
    notAKey: t('That file is not an Apple .p8 key.'),
    isHealthForm: true,
    issuerIdPattern: /^[\da-f-]{36}$/i,
    onSaved: () => onDone(true),
  })
  const { fields, error, isSaving } = form

  return (
    <form
      className={styles.form}
      onSubmit={(event) => {
        event.preventDefault()
        void form.save()
      }}
    >
      <p>
        {t(
          'App Store Connect → Users and Access → Integrations → App Store Connect API. The role must be App Manager or Admin.',
        )}
      </p>
      <div className={styles.field}>
        <label htmlFor={`${id}-key`}>{t('Key ID')}</label>
        <TextField
          id={`${id}-key`}
          value={fields.keyId}
          maxLength={10}
          placeholder="ABC123DEFG"
          spellCheck={false}
          autoComplete="off"
          onChange={(event) => form.typeKeyId(event.target.value)}
        />
      </div>
      <div className={styles.field}>
        <label htmlFor={`${id}-issuer`}>{t('Issuer ID')}</label>
        <TextField
          id={`${id}-issuer`}
          value={fields.issuerId}
          placeholder="xxxxxxxx-xxxx-xxxx-xxxx-xxxxxxxxxxxx"
          spellCheck={false}
          autoComplete="off"
          onChange={(event) => form.typeIssuerId(event.target.value)}
        />
      </div>
      <div className={styles.file}>
        <label htmlFor={`${id}-file`}>{t('The .p8 file')}</label>
        <input
          id={`${id}-file`}
          type="file"
          accept=".p8"
          disabled={isSaving}
          onChange={({ target }) => form.pick([...(target.files ?? [])])}
        />
      </div>
      {error !== null && <Notice tone="error">{error}</Notice>}
      <footer>
        <CancelButton variant="link" size="small" isBusy={isSaving} onClick={() => onDone(false)} />
        <Button type="submit" variant="primary" size="small" busy={isSaving} disabled={!form.isComplete}>
          {isSaving ? t('Saving…') : t('Save key')}
        </Button>
      </footer>
    </form>
  )
}
