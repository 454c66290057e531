import { useCallback, useEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import type { Session } from '#shared/account'
import { clearTasks } from '#window/data'
import { sendWindowEvent } from '../window-events'

/** Marks a page that was reloaded because another merchant has signed in. */
const SIGNED_IN = 'signed-in'

/** The sign-in state, which is loaded from the core. */
export function useSignIn() {
  // Undefined means "not known yet", and null "signed out". Mixing them up would make the sign-in screen flash.
  const [session, setSession] = useState<Session | null | undefined>()
  const [isSaved, setSaved] = useState(false)
  const [hasSessionExpired, setSessionExpired] = useState(false)

  const lastMerchant = useRef<Session | null>(null)
  useEffect(() => {
    if (session) lastMerchant.current = session
  }, [session])

  useEffect(() => {
    const { auth } = window.tessly
    if (history.state === SIGNED_IN) {
      history.replaceState(null, '')
      // The core has just loaded this session, so the system doesn't ask for access to the keychain.
      void auth.session().then(setSession)
    } else {
      void auth.saved().then((hasSavedSession) => {
        setSaved(hasSavedSession)
        if (!hasSavedSession) setSession(null)
      })
    }
    return auth.onSignedOut(() => {
      // Unmount the pages synchronously. Results that arrive from now on are then kept until the next sign-in, instead
      // of going to a page that is about to disappear.
      flushSync(() => {
        setSessionExpired(true)
        setSaved(false)
        setSession(null)
      })
    })
  }, [])

  const signOut = useCallback(async () => {
    sendWindowEvent('tsl-leaving')
    await window.tessly.auth.logout()
    // Unmount the pages before their data is deleted.
    flushSync(() => {
      setSessionExpired(false)
      setSession(null)
    })
    clearTasks()
  }, [])

  /** Shows the application to a merchant who has signed in; null shows the sign-in screen. */
  function enter(merchant: Session | null) {
    const isDifferentMerchant =
      merchant && lastMerchant.current && getMerchantKey(lastMerchant.current) !== getMerchantKey(merchant)
    // Reload to discard data and running requests of the previous merchant, since both merchants may have access to the
    // same store.
    if (isDifferentMerchant) {
      history.replaceState(SIGNED_IN, '')
      location.reload()
    } else setSession(merchant)
  }

  return {
    /** The signed-in merchant. Null if nobody is signed in, undefined if that is not known yet. */
    session,
    isSaved,
    hasSessionExpired,
    enter,
    signOut,
  }
}

const getMerchantKey = ({ id, email }: Session) => id ?? email
