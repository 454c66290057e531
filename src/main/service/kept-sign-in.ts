import { existsSync, readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import type { Session } from '#shared/account'
import { isRecord, parseJson } from '#shared/records'
import { writeFileAtomically } from '../base/atomic-file'
import { desktop } from '../base/desktop'
import { userDataFolder } from '../base/folders'
import { logger } from '../base/log'

/** A merchant's session. A refresh renews its tokens; signing in again creates another one. */
export interface SignIn {
  accessToken: string
  /** Null when the service created no separate session for this computer. */
  refreshToken: string | null
  /** Null until the service has said who it is, after each start. */
  merchant: Session | null
}

const RETRY_MS = 60_000

// Undefined until the file was read, which may show the system's keychain prompt.
let current: SignIn | null | undefined
let reading: Promise<SignIn | null> | null = null

/** The current session, read from the file the first time it is needed. */
export async function loadSignIn(): Promise<SignIn | null> {
  if (current !== undefined) return current
  reading ??= readSignIn().finally(() => {
    reading = null
  })
  const saved = await reading
  // The merchant may have signed in or out during the keychain prompt.
  if (current === undefined) current = saved
  return current
}

/** False once the merchant has signed out or in again: results that arrive for the old session no longer count. */
export function isCurrentSignIn(signIn: SignIn): boolean {
  return signIn === current
}

/** The signed-in merchant, if already known; sends no request. */
export function knownMerchant(): Session | null {
  return current?.merchant ?? null
}

/** Whether there is a session, in memory or on the disk. The file is not read, so there is no keychain prompt. */
export function hasSavedSession(): boolean {
  return Boolean(current) || existsSync(tokenFile())
}

export async function saveTokens(signIn: SignIn): Promise<void> {
  current = signIn
  await writeSignIn(signIn)
}

/** Replaces the tokens after a refresh, which has invalidated them. */
export async function renewTokens(signIn: SignIn, accessToken: string, refreshToken: string): Promise<void> {
  signIn.accessToken = accessToken
  signIn.refreshToken = refreshToken
  await writeSignIn(signIn)
}

export function clearToken(): void {
  current = null
  try {
    rmSync(tokenFile(), { force: true })
  } catch (error) {
    // Another program may have the file open at this moment. The service ends the tokens as well.
    logger.warn('The saved sign-in could not be removed:', error)
  }
}

const tokenFile = () => join(userDataFolder(), 'session.bin')

async function readSignIn(): Promise<SignIn | null> {
  try {
    if (!hasSavedSession() || !(await desktop().secrets.available())) return null
    return parseSignIn(await desktop().secrets.unseal(readFileSync(tokenFile())))
  } catch (error) {
    // The merchant may have denied access to the keychain: the file stays for the next start.
    logger.warn('The saved sign-in could not be read:', error)
    return null
  }
}

async function writeSignIn(signIn: SignIn): Promise<void> {
  const text = serializeSignIn(signIn)
  const sealed = await seal(text)
  // Encrypting takes a moment, in which the merchant may have signed out or the tokens have changed again.
  if (!isCurrentSignIn(signIn) || serializeSignIn(signIn) !== text) return
  try {
    // Flushed, since the earlier tokens are invalid: after a power cut they would be of no use.
    if (sealed) writeFileAtomically(tokenFile(), sealed, { mode: 0o600, flush: true })
    // Without a keychain the session lasts for this run. An older file holds invalid tokens, or another merchant's.
    else rmSync(tokenFile(), { force: true })
  } catch (error) {
    logger.warn('The sign-in could not be saved:', error)
    // Later there may be room on the disk, or no other program that has the file open.
    setTimeout(() => writeSignIn(signIn), RETRY_MS).unref()
  }
}

async function seal(text: string): Promise<Uint8Array | null> {
  try {
    const { secrets } = desktop()
    if (await secrets.available()) return await secrets.seal(text)
    logger.warn('This computer has no keychain, so the merchant signs in again at each start.')
    return null
  } catch (error) {
    logger.warn('The keychain could not seal the sign-in:', error)
    return null
  }
}

function serializeSignIn({ accessToken, refreshToken }: SignIn): string {
  return refreshToken ? JSON.stringify({ a: accessToken, r: refreshToken }) : accessToken
}

function parseSignIn(text: string): SignIn {
  const pair = text.startsWith('{') ? parseJson(text) : null
  if (!isRecord(pair) || typeof pair.a !== 'string') return { accessToken: text, refreshToken: null, merchant: null }
  return { accessToken: pair.a, refreshToken: typeof pair.r === 'string' ? pair.r : null, merchant: null }
}
