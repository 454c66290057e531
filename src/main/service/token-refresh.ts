import { isNonEmptyString, recordOrEmpty, tryParseJson } from '#shared/records'
import { REQUEST_TIMEOUT_MS, send } from './http'
import {
  clearToken,
  getCachedMerchant,
  hasSavedSession,
  isCurrentSession,
  loadStoredSession,
  updateTokens,
} from './stored-session'

let refreshing: Promise<string | null> | null = null

/**
 * Refreshes the access token, and returns the new one; null if the session has ended. Rejects if the refresh fails for
 * another reason, such as a network error.
 */
export function refreshAccess(): Promise<string | null> {
  // A refresh token works only once, so requests that are rejected together share one refresh.
  refreshing ??= refresh().finally(() => {
    refreshing = null
  })
  return refreshing
}

/**
 * Waits for a running refresh. Call before quitting: without its new tokens, the merchant would have to sign in again.
 */
export async function waitForTokenRefresh(): Promise<void> {
  await refreshing?.catch(() => {})
}

async function refresh(): Promise<string | null> {
  const session = await loadStoredSession()
  if (!session?.refreshToken) return null
  const response = await sendRefreshToken('/auth/desktop/refresh', session.refreshToken)
  const tokens = tryParseJson(await response.text())
  if (!isCurrentSession(session)) throw new Error('the sign-in changed during its refresh')
  const hasSessionEnded = response.status === 401 || response.status === 400
  if (hasSessionEnded) return null
  const { accessToken, refreshToken } = recordOrEmpty(tokens)
  if (!response.ok || !isNonEmptyString(accessToken) || !isNonEmptyString(refreshToken)) {
    throw new Error(`refresh failed (${response.status})`)
  }
  await updateTokens(session, accessToken, refreshToken)
  return accessToken
}

/**
 * Sends the refresh token to the service. Doesn't follow redirects, because anyone who gets this token is signed in.
 */
export function sendRefreshToken(path: string, refreshToken: string): Promise<Response> {
  const signal = AbortSignal.timeout(REQUEST_TIMEOUT_MS)
  return send(path, { method: 'POST', body: JSON.stringify({ refreshToken }), redirect: 'error', signal })
}

let onSignedOut: (() => void) | null = null

/** Registers a function that is called when a session ends without the merchant signing out. */
export function setSignedOutListener(listener: () => void): void {
  onSignedOut = listener
}

/** Ends an expired session, and notifies the window. Repeated calls notify it only once. */
export function signedOut(): void {
  const wasSignedIn = getCachedMerchant() !== null || hasSavedSession()
  clearToken()
  if (wasSignedIn) onSignedOut?.()
}
