import { useState } from 'react'
import { filledText, recordOr } from '#shared/records'
import { KEY_BEGINS, keyIdIn, readAppleKey, saveAppleKey } from '../../../health'
import { t } from '../../../i18n/translate'
import { settleStart } from '../../../reading'
import { type AppStoreStatus, askApple } from '../publish-data'

export interface SavedKey {
  keyId: string
  /** Why Apple has no such app; null when it has, or did not say. */
  appRecordError: string | null
}

const EMPTY = { keyId: '', issuerId: '', file: null as { name: string; text: string } | null }

export type KeyFormState = ReturnType<typeof useKeyForm>

/**
 * What is typed into the form for an App Store Connect API key. It outlasts the form, which moves when the answer of
 * Apple changes; the text of the key file goes as soon as the key is saved.
 */
export function useKeyForm(appId: string, status: AppStoreStatus | null, onSaved: (key: SavedKey) => void) {
  const [fields, setFields] = useState(EMPTY)
  const [error, setError] = useState<string | null>(null)
  const [isSaving, setSaving] = useState(false)
  const { issuerId, file } = fields
  const keyId = fields.keyId.trim()
  const isKeyId = /^[a-z\d]{10}$/i.test(keyId)
  const isIssuerId = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i.test(issuerId.trim())
  const isComplete = isKeyId && isIssuerId && file !== null

  async function pick([chosen]: File[]) {
    if (!chosen) return
    setError(null)
    try {
      const text = await readAppleKey(chosen)
      if (text === null) {
        setError(t('That does not look like a .p8 key — it should start with {begin}.', { begin: KEY_BEGINS }))
      }
      setFields((now) => ({
        ...now,
        file: text === null ? null : { name: chosen.name, text },
        keyId: text !== null && now.keyId.trim() === '' ? (keyIdIn(chosen.name) ?? '') : now.keyId,
      }))
    } catch (reason) {
      setError((reason as Error).message)
    }
  }

  async function save() {
    if (!isComplete || isSaving) return
    setSaving(true)
    setError(null)
    const answer = await settleStart(saveAppleKey(appId, { keyId, issuerId, text: file.text }), async () => {
      const now = await askApple(appId)
      // Where another key worked before, nothing tells the two apart. Saving one twice does no harm.
      const isNews = !status?.hasKey || status.error !== null
      return isNews && now.hasKey && now.error === null ? { appRecordError: now.reason } : null
    })
    setSaving(false)
    if (!answer.ok) {
      setError(answer.error)
      return
    }
    setFields(EMPTY)
    onSaved({ keyId, appRecordError: filledText(recordOr(answer.value).appRecordError) })
  }

  return {
    fields,
    isKeyId,
    isIssuerId,
    isComplete,
    isSaving,
    error,
    pick,
    save,
    type: (change: Partial<Pick<typeof EMPTY, 'keyId' | 'issuerId'>>) => setFields({ ...fields, ...change }),
    dropFile() {
      // What was read from its name goes with it, or it would stand beside the next file.
      const isItsOwn = file !== null && keyIdIn(file.name) === keyId
      setFields({ ...fields, file: null, keyId: isItsOwn ? '' : fields.keyId })
    },
  }
}
