import { existsSync, readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import type { Session } from '#shared/account'
import { isRecord, tryParseJson } from '#shared/records'
import { writeFileAtomically } from '../base/atomic-file'
import { desktop } from '../base/desktop'
import { getUserDataFolder } from '../base/folders'
import { logger } from '../base/log'

/** A merchant's session. Refreshing the tokens updates this object, and signing in again creates a new one. */
export interface StoredSession {
  accessToken: string
  /** Null if the service created no separate session for this computer. */
  refreshToken: string | null
  /** Null until the merchant's details have been loaded, which happens after each start. */
  merchant: Session | null
}

const RETRY_MS = 60_000

// Undefined until the file has been read, which may show the system's keychain prompt.
let current: StoredSession | null | undefined
let reading: Promise<StoredSession | null> | null = null

/** Returns the current session; null if nobody is signed in. The first call reads it from the disk. */
export async function loadStoredSession(): Promise<StoredSession | null> {
  if (current !== undefined) return current
  reading ??= readSession().finally(() => {
    reading = null
  })
  const saved = await reading
  // Ignore the file if the merchant has signed in or out during the keychain prompt.
  if (current === undefined) current = saved
  return current
}

/** Whether this is still the merchant's session. If not, ignore late responses to its requests. */
export function isCurrentSession(session: StoredSession): boolean {
  return session === current
}

/** Returns the signed-in merchant without sending a request; null if signed out or not loaded yet. */
export function getCachedMerchant(): Session | null {
  return current?.merchant ?? null
}

/** Whether a session is saved on the disk. Doesn't read the file, so no keychain prompt appears. */
export function hasSavedSession(): boolean {
  return existsSync(tokenFile())
}

/** Replaces the current session, and saves the new one to the disk. */
export async function saveTokens(session: StoredSession): Promise<void> {
  current = session
  await writeSession(session)
}

/** Saves the new tokens after a refresh, which invalidates the old ones. */
export async function updateTokens(session: StoredSession, accessToken: string, refreshToken: string): Promise<void> {
  session.accessToken = accessToken
  session.refreshToken = refreshToken
  await writeSession(session)
}

/** Ends the session on this computer, and deletes its file. */
export function clearToken(): void {
  current = null
  try {
    rmSync(tokenFile(), { force: true })
  } catch (error) {
    // Another program may have the file open. The service invalidates the tokens as well.
    logger.warn('Could not delete the saved sign-in:', error)
  }
}

const tokenFile = () => join(getUserDataFolder(), 'session.bin')

async function readSession(): Promise<StoredSession | null> {
  try {
    if (!hasSavedSession() || !(await desktop().secrets.available())) return null
    return parseSession(await desktop().secrets.unseal(readFileSync(tokenFile())))
  } catch (error) {
    // Keep the file for the next start: the merchant may have denied access to the keychain.
    logger.warn('Could not read the saved sign-in:', error)
    return null
  }
}

async function writeSession(session: StoredSession): Promise<void> {
  const text = serializeSession(session)
  const encrypted = await encrypt(text)
  // Don't save outdated tokens: encrypting takes a moment, in which the merchant may have signed out, or the tokens may
  // have changed again.
  if (!isCurrentSession(session) || serializeSession(session) !== text) return
  try {
    // Flush the file to the disk. After a power cut, it would otherwise contain the old, invalid tokens.
    if (encrypted) writeFileAtomically(tokenFile(), encrypted, { mode: 0o600, flush: true })
    // Without a keychain, the session ends with the application. Delete an older file, whose tokens are invalid or
    // belong to another merchant.
    else rmSync(tokenFile(), { force: true })
  } catch (error) {
    logger.warn('Could not save the sign-in:', error)
    // Retry later: the disk may be full, or another program may have the file open.
    setTimeout(() => writeSession(session), RETRY_MS).unref()
  }
}

async function encrypt(text: string): Promise<Uint8Array | null> {
  try {
    const { secrets } = desktop()
    if (await secrets.available()) return await secrets.seal(text)
    logger.warn('No keychain available. The merchant has to sign in again after each start.')
    return null
  } catch (error) {
    logger.warn('Could not encrypt the sign-in:', error)
    return null
  }
}

function serializeSession({ accessToken, refreshToken }: StoredSession): string {
  return refreshToken ? JSON.stringify({ a: accessToken, r: refreshToken }) : accessToken
}

function parseSession(text: string): StoredSession {
  const tokens = text.startsWith('{') ? tryParseJson(text) : null
  if (!isRecord(tokens) || typeof tokens.a !== 'string')
    return { accessToken: text, refreshToken: null, merchant: null }
  return { accessToken: tokens.a, refreshToken: typeof tokens.r === 'string' ? tokens.r : null, merchant: null }
}
