import { useState } from 'react'
import { nonEmptyStringOrNull, recordOrEmpty } from '#shared/records'
import { createTasksHook, verifyChange } from '#window/data'
import { appStoreStatusQuery, fetchAppStoreStatus, isAppleKeyAccepted } from '#window/status'
import { parseKeyIdFromFileName, readAppleKeyFile, saveAppStoreConnectKey } from './apple-key'

export interface SavedAppleKey {
  keyId: string
  /** The reason why Apple has no record of the app; null if there is a record, or no reason is known. */
  appRecordError: string | null
}

interface KeyFormOptions {
  onSaved: (key: SavedAppleKey) => void
  onFailed?: () => void
  /** The error message for a file without a private key. */
  notAKey: string
  /**
   * The form in App health converts the Key ID to upper case, and takes it from the file's name even if the file
   * contains no key.
   */
  isHealthForm?: boolean
  issuerIdPattern?: RegExp
}

const EMPTY_FIELDS = {
  keyId: '',
  issuerId: '',
  /** The Key ID from a file's name. The next such file replaces it, unlike a typed one. */
  keyIdFromFile: '',
  file: null as { name: string; text: string } | null,
}

/** The running save of each form, and the error of its last save. */
const useSaveTasks = createTasksHook<string>()

/** The state of a form for an App Store Connect API key. The private key is discarded as soon as it is saved. */
export function useAppleKeyForm(
  appId: string,
  {
    onSaved,
    onFailed,
    notAKey,
    isHealthForm = false,
    issuerIdPattern = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i,
  }: KeyFormOptions,
) {
  const [fields, setFields] = useState(EMPTY_FIELDS)
  // App health and the App Store setup can show their forms at the same time, so each has its own tasks.
  const { busy, outcome: error, setOutcome: setError, run } = useSaveTasks(`${appId} ${isHealthForm}`)
  const isSaving = busy.length > 0
  const { issuerId, file } = fields
  const keyId = fields.keyId.trim()
  const isKeyId = /^[a-z\d]{10}$/i.test(keyId)
  const isIssuerId = issuerIdPattern.test(issuerId.trim())
  const isComplete = isKeyId && isIssuerId && file !== null

  const formatKeyId = (text: string) => (isHealthForm ? text.toUpperCase() : text)

  async function pick([selected]: File[]) {
    if (!selected) return setFields((now) => ({ ...now, file: null }))
    setError(null)
    const keyIdFromFile = formatKeyId(parseKeyIdFromFileName(selected.name) ?? '')
    const fillKeyId = (now: typeof EMPTY_FIELDS) => {
      const isTyped = now.keyId.trim() !== '' && now.keyId !== now.keyIdFromFile
      return keyIdFromFile === '' || isTyped ? now : { ...now, keyId: keyIdFromFile, keyIdFromFile }
    }
    if (isHealthForm) setFields(fillKeyId)
    try {
      const text = await readAppleKeyFile(selected)
      if (text === null) {
        setError(notAKey)
        setFields((now) => ({ ...now, file: null }))
        return
      }
      const file = { name: selected.name, text }
      setFields((now) => ({ ...fillKeyId(now), file }))
    } catch (reason) {
      setError((reason as Error).message)
    }
  }

  async function saveKey(privateKey: string) {
    async function findSavedKey() {
      const status = await fetchAppStoreStatus(appId)
      return isAppleKeyAccepted(status) ? { appRecordError: status.reason } : null
    }
    // The status only confirms that the new key was saved if the previous key is known not to have worked. Otherwise, the
    // merchant sees the error, and can safely save the key again.
    const previousStatus = appStoreStatusQuery.getCached(appId)
    const canConfirmSave = previousStatus !== null && !isAppleKeyAccepted(previousStatus)
    const request = saveAppStoreConnectKey(appId, { keyId, issuerId, privateKey })
    const result = await verifyChange(request, canConfirmSave ? findSavedKey : null)
    if (!result.ok) {
      onFailed?.()
      return result.error
    }
    setFields(EMPTY_FIELDS)
    onSaved({ keyId, appRecordError: nonEmptyStringOrNull(recordOrEmpty(result.value).appRecordError) })
    return null
  }

  return {
    fields,
    isKeyId,
    isIssuerId,
    isComplete,
    isSaving,
    error,
    pick,
    async save() {
      if (isComplete && !isSaving) await run('save', () => saveKey(file.text))
    },
    typeKeyId: (text: string) => setFields({ ...fields, keyId: formatKeyId(text) }),
    typeIssuerId: (text: string) => setFields({ ...fields, issuerId: text }),
    dropFile: () => setFields({ ...fields, file: null }),
  }
}
