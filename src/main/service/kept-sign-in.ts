import { existsSync, readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import type { Session } from '#shared/account'
import { isRecord, parseJson } from '#shared/records'
import { desktop } from '../base/desktop'
import { userDataFolder } from '../base/folders'
import { logger } from '../base/log'
import { writeWholeFile } from '../base/whole-file'

/** One sign-in of a merchant. A refresh renews its tokens; signing in again makes another one. */
export interface SignIn {
  accessToken: string
  /** Missing when the service gave no session of its own for this computer. */
  refreshToken: string | null
  /** Who it is, once the service said so in this run. */
  merchant: Session | null
}

const TRY_AGAIN_MS = 60_000

// Undefined until the file was read: reading is what makes the system ask for its keychain.
let current: SignIn | null | undefined
let reading: Promise<SignIn | null> | null = null

/** The sign-in of this run, read from the file the first time it is needed. */
export async function loadSignIn(): Promise<SignIn | null> {
  if (current !== undefined) return current
  reading ??= readSignIn().finally(() => {
    reading = null
  })
  const saved = await reading
  // The merchant may have signed in or out while the keychain asked.
  if (current === undefined) current = saved
  return current
}

/** False once the merchant signed out or in again: whatever still ran for that sign-in no longer counts. */
export function isCurrent(signIn: SignIn): boolean {
  return signIn === current
}

/** The merchant as far as this run knows them; asks nobody. */
export function knownMerchant(): Session | null {
  return current?.merchant ?? null
}

/** Whether there is a sign-in: that of this run, or one on the disk. It only looks, so the keychain asks nothing. */
export function hasSavedSession(): boolean {
  return Boolean(current) || existsSync(tokenFile())
}

export async function saveTokens(signIn: SignIn): Promise<void> {
  current = signIn
  await writeSignIn(signIn)
}

/** Puts the pair that a refresh brought in place of the one it spent. */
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
    // Another program may look at the file at this moment. The service ends its tokens as well.
    logger.warn('The saved sign-in could not be removed:', error)
  }
}

const tokenFile = () => join(userDataFolder(), 'session.bin')

async function readSignIn(): Promise<SignIn | null> {
  try {
    if (!hasSavedSession() || !(await desktop().secrets.available())) return null
    return signInFrom(await desktop().secrets.unseal(readFileSync(tokenFile())))
  } catch (error) {
    // The merchant may have refused the keychain: the file stays for the next start.
    logger.warn('The saved sign-in could not be read:', error)
    return null
  }
}

async function writeSignIn(signIn: SignIn): Promise<void> {
  const text = textOf(signIn)
  const sealed = await seal(text)
  // Sealing takes a moment, in which the merchant may have signed out or the tokens have changed again.
  if (!isCurrent(signIn) || textOf(signIn) !== text) return
  try {
    // The tokens of before are spent: after a power cut they would lead nowhere.
    if (sealed) writeWholeFile(tokenFile(), sealed, { mode: 0o600, flush: true })
    // Without a keychain the sign-in lasts for this run; an older file holds spent tokens, or another merchant's.
    else rmSync(tokenFile(), { force: true })
  } catch (error) {
    logger.warn('The sign-in could not be saved:', error)
    // There may be room later, or the program be gone that had the file open.
    setTimeout(() => writeSignIn(signIn), TRY_AGAIN_MS).unref()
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

function textOf({ accessToken, refreshToken }: SignIn): string {
  return refreshToken ? JSON.stringify({ a: accessToken, r: refreshToken }) : accessToken
}

function signInFrom(text: string): SignIn {
  const pair = text.startsWith('{') ? parseJson(text) : null
  if (!isRecord(pair) || typeof pair.a !== 'string') return { accessToken: text, refreshToken: null, merchant: null }
  return { accessToken: pair.a, refreshToken: typeof pair.r === 'string' ? pair.r : null, merchant: null }
}
