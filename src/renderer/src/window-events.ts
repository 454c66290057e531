import { useEffect, useEffectEvent } from 'react'
import type { TabId } from '#shared/tabs'

/**
 * How pages ask each other for something: no page opens another one itself, it sends an event that the shell or the
 * chat answers. Each name stands with what it carries.
 */
interface WindowEvents {
  'tsl-open-tab': TabId
  'tsl-open-builds': undefined
  'tsl-open-updates': undefined
  /** A request to send one particular build waits beside it. */
  'tsl-publish-build': undefined
  'tsl-send-update': undefined
  'tsl-fix-submission': FixSubmission
  /** The text of a request for the assistant. */
  'tsl-try-prompt': string
  'tsl-show-chat': undefined
  'tsl-build-started': undefined
  /** A page saw an update or a store send get on: the chat and the bell tell of its end at once. */
  'tsl-release-moved': undefined
  /** The chat has told how an update or a store send ended: what is asked about it can follow. */
  'tsl-release-told': undefined
  /** The id of the store that is current now. */
  'tsl-store-change': string
  'tsl-stores-reload': undefined
  /** Whether something of the service was there: the list of stores tells every page when all of it is away, or back. */
  'tsl-service-heard': boolean
  'tsl-get-help': HelpRequest
  /** The id of the store whose saved design was replaced by an earlier one. */
  'tsl-design-restored': string
  /** Last of all: what the merchant changed is still to be saved in their name. */
  'tsl-signing-out': undefined
}

export interface FixSubmission {
  submissionId: string
  platform: 'IOS' | 'ANDROID'
  version: string
  reason: string
}

export interface HelpRequest {
  subject: string
  details: string
}

export type WindowEventName = keyof WindowEvents

/** Its listeners have run when this returns. */
export function sendWindowEvent<Name extends WindowEventName>(
  name: Name,
  ...detail: WindowEvents[Name] extends undefined ? [] : [detail: WindowEvents[Name]]
): void {
  window.dispatchEvent(new CustomEvent(name, { detail: detail[0] }))
}

/** Calls the listener at each event and gives back the way to stop it. */
export function onWindowEvent<Name extends WindowEventName>(
  name: Name,
  listener: (detail: WindowEvents[Name]) => void,
): () => void {
  const heard = (event: Event) => listener((event as CustomEvent<WindowEvents[Name]>).detail)
  window.addEventListener(name, heard)
  return () => window.removeEventListener(name, heard)
}

/** Hears the event for as long as the component is drawn. */
export function useWindowEvent<Name extends WindowEventName>(
  name: Name,
  listener: (detail: WindowEvents[Name]) => void,
): void {
  const heard = useEffectEvent(listener)
  useEffect(() => onWindowEvent(name, (detail) => heard(detail)), [name])
}
