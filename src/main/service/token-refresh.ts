import { isFilledText, parseJson, recordOr } from '#shared/records'
import { REQUEST_TIMEOUT_MS, sendRequest } from './http'
import { clearToken, hasSavedSession, isCurrentSignIn, loadSignIn, renewTokens } from './kept-sign-in'

let refreshing: Promise<string | null> | null = null

/** The new access token; null when the session has ended. Rejects when the service could not say. */
export function refreshAccess(): Promise<string | null> {
  // A refresh token works only once, so calls that are refused together share one refresh.
  refreshing ??= refresh().finally(() => {
    refreshing = null
  })
  return refreshing
}

async function refresh(): Promise<string | null> {
  const signIn = await loadSignIn()
  if (!signIn?.refreshToken) return null
  const answer = await sendRefreshToken('/auth/desktop/refresh', signIn.refreshToken)
  const pair = parseJson(await answer.text())
  if (!isCurrentSignIn(signIn)) throw new Error('the sign-in changed during its refresh')
  if (answer.status === 401 || answer.status === 400) return null
  const { accessToken, refreshToken } = recordOr(pair)
  if (!answer.ok || !isFilledText(accessToken) || !isFilledText(refreshToken)) {
    throw new Error(`refresh failed (${answer.status})`)
  }
  await renewTokens(signIn, accessToken, refreshToken)
  return accessToken
}

/** Whoever has this token is signed in, so redirects are not followed: it goes to the service only. */
export function sendRefreshToken(path: string, refreshToken: string): Promise<Response> {
  const signal = AbortSignal.timeout(REQUEST_TIMEOUT_MS)
  return sendRequest(path, { method: 'POST', body: JSON.stringify({ refreshToken }), redirect: 'error', signal })
}

let onSignedOut: (() => void) | null = null

/** Called when a sign-in ended without the merchant asking for it. */
export function setSignedOutListener(listener: () => void): void {
  onSignedOut = listener
}

/** Ends an expired session. Calls that notice it at the same time notify the window once. */
export function signedOut(): void {
  const wasSignedIn = hasSavedSession()
  clearToken()
  if (wasSignedIn) onSignedOut?.()
}
