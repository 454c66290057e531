import type { Session } from '#shared/account'
import { ERROR_MESSAGES } from '#shared/error-messages'
import { isNonEmptyString, isRecord, recordOrEmpty, tryParseJson } from '#shared/records'
import { failure, type Result, success } from '#shared/result'
import { describeError } from '../base/describe-error'
import { desktop } from '../base/desktop'
import { settings } from '../base/settings'
import { ApiError } from './api-error'
import { type BrowserLogin, startBrowserLogin } from './browser-login'
import { request, requestJson } from './client'
import { CHANGE_TIMEOUT_MS } from './send-and-verify'
import { clearToken, isCurrentSession, loadStoredSession, saveTokens } from './stored-session'
import { sendRefreshToken, signedOut } from './token-refresh'

export { hasSavedSession } from './stored-session'

/** Aborts the current sign-in if the merchant cancels it or starts another. */
let loginController = new AbortController()

/** Signs the merchant in on the service's website, in their browser. `onCode` receives the digits that we display. */
export async function loginInBrowser(onCode: (code: string) => void): Promise<Result<Session>> {
  cancelLogin()
  loginController = new AbortController()
  const { signal } = loginController
  let login: BrowserLogin | null = null
  try {
    login = await startBrowserLogin(settings.TSL_WEB_URL)
    signal.throwIfAborted()
    signal.addEventListener('abort', login.cancel)
    onCode(login.code)
    if (!(await desktop().openExternal(login.pageUrl))) throw new Error('no browser could be opened.')
    const browserToken = await login.token
    if (!browserToken) return failure(ERROR_MESSAGES.signInCancelled)

    const response = await request('/auth/me', { signal }, browserToken)
    if (response.status === 401) return failure(ERROR_MESSAGES.signInOfOthers)
    if (!response.ok) return failure(`Tessaly did not accept that sign-in (${response.status}). Try again.`)
    const body = tryParseJson(await response.text())
    // The response may come from a captive portal.
    if (!isRecord(body)) throw new Error(ERROR_MESSAGES.unreachable)
    const merchant = parseMerchant(body)
    const session = await createDesktopSession(browserToken, signal)
    signal.throwIfAborted()
    await saveTokens({ ...session, merchant })
    return success(merchant)
  } catch (error) {
    return failure(
      signal.aborted ? ERROR_MESSAGES.signInCancelled : `Could not start the sign-in: ${describeError(error)}`,
    )
  } finally {
    login?.cancel()
  }
}

export function cancelLogin(): void {
  loginController.abort()
}

/**
 * Returns the signed-in merchant; null if signed out, or if the merchant's details can't be loaded. The first call
 * after a start reads the saved session, which may show a keychain prompt.
 */
export async function session(): Promise<Session | null> {
  const session = await loadStoredSession()
  if (!session || session.merchant) return session?.merchant ?? null
  const { accessToken } = session
  try {
    const response = await requestJson('GET', '/auth/me', undefined, { withinMs: CHANGE_TIMEOUT_MS })
    // The merchant may have signed out during the request, and someone else may have signed in.
    if (!isRecord(response) || !isCurrentSession(session)) return null
    session.merchant = parseMerchant(response)
    return session.merchant
  } catch (error) {
    // The session has ended only if the service has also rejected a refreshed token. If the token is unchanged, the
    // refresh failed, perhaps because of a network error.
    const hasRejectedNewToken = error instanceof ApiError && error.status === 401 && session.accessToken !== accessToken
    if (hasRejectedNewToken && isCurrentSession(session)) signedOut()
    return null
  }
}

export async function logout(): Promise<void> {
  const session = await loadStoredSession()
  if (session?.refreshToken) {
    // Don't wait for the response: the merchant is signed out on this computer in any case.
    sendRefreshToken('/auth/desktop/logout', session.refreshToken).catch(() => {})
  }
  clearToken()
}

/** Creates a separate session for this computer, which outlives the browser's. Falls back to the browser's token. */
async function createDesktopSession(browserToken: string, signal: AbortSignal) {
  try {
    const signalWithTimeout = AbortSignal.any([signal, AbortSignal.timeout(CHANGE_TIMEOUT_MS)])
    const response = await request('/auth/desktop/session', { method: 'POST', signal: signalWithTimeout }, browserToken)
    const body: unknown = response.ok ? await response.json() : null
    if (isRecord(body) && isNonEmptyString(body.accessToken) && isNonEmptyString(body.refreshToken)) {
      return { accessToken: body.accessToken, refreshToken: body.refreshToken }
    }
  } catch {
    // Use the browser's token until the service rejects it.
  }
  return { accessToken: browserToken, refreshToken: null }
}

function parseMerchant(response: unknown): Session {
  const user = recordOrEmpty(recordOrEmpty(response).user)
  return {
    email: isNonEmptyString(user.email) ? user.email : '',
    name: [user.firstName, user.lastName].filter(isNonEmptyString).join(' ') || null,
    id: String(user.id ?? '') || null,
  }
}
