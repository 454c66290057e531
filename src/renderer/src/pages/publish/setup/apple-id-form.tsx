import { type FormEvent, useId, useState } from 'react'
import { t } from '#i18n/translate'
import { toAsciiDigits } from '#shared/localized-number'
import { Button, Notice, TextField } from '#window/controls'
import { createTasksHook, verifyChange } from '#window/data'
import { fetchAppStoreStatus } from '#window/status'
import styles from './apple-id-form.module.css'

/** The running save, and the error of the last one. */
const useSaveTasks = createTasksHook<string>()

interface AppleIdFormProps {
  appId: string
  onSaved: () => void
}

/** Lets the merchant enter the Apple App ID of an app that can't be found by its bundle identifier. */
export function AppleIdForm({ appId, onSaved }: AppleIdFormProps) {
  const id = useId()
  const [draft, setDraft] = useState('')
  const { busy, outcome: error, run } = useSaveTasks(appId)
  const isSaving = busy.length > 0
  const appleId = toAsciiDigits(draft.trim())
  const isComplete = /^\d{6,}$/.test(appleId)

  async function save() {
    const request = window.tessly.api.put(`/apps/${appId}/store-credentials`, { platform: 'IOS', appleId })
    const result = await verifyChange(request, async () => {
      const current = await fetchAppStoreStatus(appId)
      return current.appleId === appleId ? current : null
    })
    if (!result.ok) return result.error || t('Could not save the Apple App ID.')
    setDraft('')
    onSaved()
    return null
  }

  function submit(event: FormEvent) {
    event.preventDefault()
    if (isComplete && !isSaving) void run('save', save)
  }

  return (
    <form className={styles.short} onSubmit={submit}>
      <label htmlFor={id}>{t('Apple App ID (optional)')}</label>
      <div>
        <TextField
          id={id}
          value={draft}
          placeholder="1234567890"
          dir="ltr"
          inputMode="numeric"
          autoComplete="off"
          aria-describedby={`${id}-hint`}
          onChange={(event) => setDraft(event.target.value)}
        />
        <Button type="submit" size="small" busy={isSaving} disabled={!isComplete && !isSaving}>
          {isSaving ? t('Saving…') : t('Save')}
        </Button>
      </div>
      <p id={`${id}-hint`}>
        {t(
          'Usually we find it from your bundle identifier. If Apple still shows no record, paste the numeric App ID from App Store Connect → App Information.',
        )}
      </p>
      {error !== null && <Notice tone="error">{error}</Notice>}
    </form>
  )
}
