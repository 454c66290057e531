import { t } from '#i18n/translate'
import { nonEmptyStringOrNull, recordOrEmpty, unwrapData } from '#shared/records'
import { failure, type Result, success } from '#shared/result'

/** An App Store Connect API key. The private key is sent to the service once, and stored nowhere else. */
interface AppleKey {
  keyId: string
  issuerId: string
  /** The contents of the .p8 file. */
  privateKey: string
}

/** The first line of a private key file in PEM format (RFC 7468). */
export const PRIVATE_KEY_HEADER = '-----BEGIN PRIVATE KEY-----'

/** Reads a .p8 key file; returns null if it contains no private key. Rejects if the file can't be read. */
export async function readAppleKeyFile(file: File): Promise<string | null> {
  const text = await file.text()
  return text.includes(PRIVATE_KEY_HEADER) ? text : null
}

/** Returns the Key ID from a file name such as "AuthKey_ABC123DEFG.p8"; null for any other name. */
export function parseKeyIdFromFileName(fileName: string): string | null {
  return /AuthKey_([a-z\d]{10})\.p8$/i.exec(fileName)?.[1] ?? null
}

/** Saves the key for an app. Returns a failure if Apple rejects the key, although the service has stored it. */
export async function saveAppStoreConnectKey(
  appId: string,
  { keyId, issuerId, privateKey }: AppleKey,
): Promise<Result<unknown>> {
  const result = await window.tessly.api.put(`/apps/${appId}/asc-credentials`, {
    ascApiKeyId: keyId.trim(),
    ascIssuerId: issuerId.trim(),
    ascApiKeyP8: privateKey,
  })
  if (!result.ok) return { ...result, error: result.error || t('Could not save the credentials.') }
  const response = recordOrEmpty(unwrapData(result.value))
  if (response.verified !== false) return success(response)
  return failure(
    nonEmptyStringOrNull(response.error) ??
      t('Could not verify the key with Apple. Check the Key ID, Issuer ID and .p8 and try again.'),
  )
}
