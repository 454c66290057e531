import { useRef, useState } from 'react'
import { t } from '#i18n/translate'
import { nonEmptyStringOrNull, recordOrEmpty } from '#shared/records'
import { fetchFromService, usePolling } from '#window/data'
import { googlePlaySetupQuery } from '../publish-data'

const CONNECT_POLL_MS = 5_000
const CONNECT_POLL_MAX = 36

/**
 * Connects Google Play through a sign-in in the merchant's browser. Polls the service until the app is connected, since
 * the browser doesn't report back.
 */
export function usePlayConnection(appId: string, isConnected: boolean, onCheck: () => Promise<void>) {
  const [isWaiting, setWaiting] = useState(false)
  /** The number of checks since the sign-in started. */
  const checkCount = useRef(0)
  /** Increased when a sign-in is started or cancelled, to ignore a late response to an earlier start. */
  const attempt = useRef(0)
  const [isDisconnecting, setDisconnecting] = useState(false)
  const [error, setError] = useState<string | null>(null)
  /** Whether polling timed out. The sign-in may have succeeded nevertheless. */
  const [hasTimedOut, setTimedOut] = useState(false)
  if (isWaiting && isConnected) setWaiting(false)

  async function check() {
    checkCount.current += 1
    if (checkCount.current <= CONNECT_POLL_MAX) return onCheck()
    setWaiting(false)
    setTimedOut(true)
  }
  usePolling(check, isWaiting ? CONNECT_POLL_MS : null)

  function clearError() {
    setError(null)
    setTimedOut(false)
  }

  async function connect() {
    clearError()
    setWaiting(true)
    checkCount.current = 0
    attempt.current += 1
    const ownAttempt = attempt.current
    const response = await fetchFromService(`/apps/${appId}/play-connect`).catch((reason: Error) => reason)
    if (attempt.current !== ownAttempt) return
    const url = nonEmptyStringOrNull(recordOrEmpty(response).url)
    if (url) {
      void window.tessly.openExternal(url)
      return
    }
    setWaiting(false)
    const reason = response instanceof Error && response.message
    setError(reason || t("Couldn't start the Google sign-in just now. Please try again in a moment."))
  }

  function cancel() {
    attempt.current += 1
    setWaiting(false)
  }

  /** Disconnects the current Google account, then connects another one, even if the first step has failed. */
  async function switchAccount() {
    setDisconnecting(true)
    await window.tessly.api.del(`/apps/${appId}/play-connect`)
    // Mark the app as disconnected: otherwise, the old connection would end the wait for the new account at once.
    void googlePlaySetupQuery.change(appId, (setup) => ({ ...setup, connected: false }))
    setDisconnecting(false)
    await connect()
  }

  const timeoutMessage = t('We did not see the sign-in finish. If you completed it in the browser, press Check again.')
  const shownError = error ?? (hasTimedOut && !isConnected ? timeoutMessage : null)
  return { isWaiting, isDisconnecting, error: shownError, clearError, connect, switchAccount, cancel }
}
