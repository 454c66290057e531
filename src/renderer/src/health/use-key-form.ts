import { useState } from 'react'
import { nonEmptyStringOrNull, recordOrEmpty } from '#shared/records'
import { createTasksHook, useCachedQuery, verifyChange } from '#window/data'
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
  /** Converts the Key ID to upper case, whether it is typed or read from a file's name. */
  usesUpperCaseKeyId?: boolean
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
    usesUpperCaseKeyId = false,
    issuerIdPattern = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i,
  }: KeyFormOptions,
) {
  const [fields, setFields] = useState(EMPTY_FIELDS)
  // App health and the App Store setup can show this form at the same time. `usesUpperCaseKeyId`, which only App health
  // sets, keeps their tasks apart.
  const { busy, outcome: error, setOutcome: setError, run } = useSaveTasks(`${appId} ${usesUpperCaseKeyId}`)
  const isSaving = busy.length > 0
  // The Publish page has already loaded the status.
  const isStatusLoaded = appStoreStatusQuery.getCached(appId) !== null
  const previousStatus = useCachedQuery(appStoreStatusQuery, appId, { paused: isStatusLoaded }).value
  const { issuerId, file } = fields
  const keyId = fields.keyId.trim()
  const isKeyId = /^[a-z\d]{10}$/i.test(keyId)
  const isIssuerId = issuerIdPattern.test(issuerId.trim())
  const isComplete = isKeyId && isIssuerId && file !== null

  const formatKeyId = (text: string) => (usesUpperCaseKeyId ? text.toUpperCase() : text)

  async function pick([selected]: File[]) {
    if (!selected) return
    setError(null)
    try {
      const text = await readAppleKeyFile(selected)
      if (text === null) {
        setError(notAKey)
        setFields((now) => ({ ...now, file: null }))
        return
      }
      const file = { name: selected.name, text }
      const keyIdFromFile = formatKeyId(parseKeyIdFromFileName(selected.name) ?? '')
      setFields((now) => {
        const isTyped = now.keyId.trim() !== '' && now.keyId !== now.keyIdFromFile
        return keyIdFromFile === '' || isTyped
          ? { ...now, file }
          : { ...now, keyId: keyIdFromFile, keyIdFromFile, file }
      })
    } catch (reason) {
      setError((reason as Error).message)
    }
  }

  async function saveKey(privateKey: string) {
    async function findSavedKey() {
      const status = await fetchAppStoreStatus(appId)
      return isAppleKeyAccepted(status) ? { appRecordError: status.reason } : null
    }
    // If the previous key also worked, the status can't confirm that the new key was saved. The merchant then sees the
    // error, and can safely save the key again.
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
