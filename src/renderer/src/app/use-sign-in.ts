import { useCallback, useEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import type { Session } from '#shared/account'
import { forgetLastingStates } from '#window/reading'
import { sendWindowEvent } from '../window-events'

export interface InitialSession {
  /** Whether a session is saved on this computer. */
  saved?: boolean | undefined
  /** The merchant who was already signed in when the page was reloaded. */
  session?: Session | null | undefined
}

/** The sign-in state. Whatever the page was not given at its start is requested from the core. */
export function useSignIn({ saved: known, session: open }: InitialSession) {
  // Undefined means "not known yet", and null "signed out". Mixing them up would make the sign-in screen flash.
  const [session, setSession] = useState<Session | null | undefined>(open ?? (known === false ? null : undefined))
  const [isSaved, setSaved] = useState(known)
  const [isCutOff, setCutOff] = useState(false)
  const [isLeaving, setLeaving] = useState(false)

  const before = useRef<Session | null>(null)
  useEffect(() => {
    if (session) before.current = session
  }, [session])

  useEffect(() => {
    const { auth } = window.tessly
    // On a busy computer this may not be known before the first render.
    void Promise.all([auth.saved(), auth.known()]).then(([isKept, merchant]) => {
      setSaved(isKept)
      if (!isKept) setSession(null)
      else if (merchant) setSession((shown) => (shown === undefined ? merchant : shown))
    })
    return auth.onSignedOut(() => {
      // Unmounts the pages before they get the results of their work: those are kept until the merchant comes back.
      flushSync(() => {
        setCutOff(true)
        setSaved(false)
        setSession(null)
      })
    })
  }, [])

  const signOut = useCallback(async () => {
    sendWindowEvent('tsl-signing-out')
    setLeaving(true)
    await window.tessly.auth.logout()
    forgetLastingStates()
    setLeaving(false)
    setCutOff(false)
    setSession(null)
  }, [])

  /** Call with null to show the sign-in screen again. */
  function enter(merchant: Session | null) {
    const isAnother = merchant && before.current && keyOf(before.current) !== keyOf(merchant)
    // Pages may still hold data or running work of the previous merchant, and the two may have a store in common.
    if (isAnother) location.reload()
    else setSession(merchant)
  }

  return {
    session,
    isSaved,
    /** The service has ended the session, not the merchant. */
    isCutOff,
    /** The merchant is signing out, which waits until their last changes are saved. */
    isLeaving,
    enter,
    signOut,
  }
}

const keyOf = ({ id, email }: Session) => id ?? email
