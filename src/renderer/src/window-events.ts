import { useEffect, useEffectEvent } from 'react'
import type { TabId } from '#shared/tabs'

/**
 * The events between the parts of the window, with their data. No page opens another one itself: it sends an event that
 * the main window or the chat handles.
 */
interface WindowEvents {
  'tsl-open-tab': TabId
  'tsl-open-builds': undefined
  'tsl-open-updates': undefined
  /** The build to send is stored separately. */
  'tsl-publish-build': undefined
  'tsl-send-update': undefined
  'tsl-fix-submission': FixSubmission
  /** The text of a request for the assistant. */
  'tsl-try-prompt': string
  'tsl-show-chat': undefined
  'tsl-build-started': undefined
  /** A page has noticed progress of an update or a submission: the chat and the bell check at once if it has ended. */
  'tsl-release-moved': undefined
  /** The chat has shown the result of an update or a submission, so a question about it can follow. */
  'tsl-release-told': undefined
  /** The id of the new current store. */
  'tsl-store-change': string
  'tsl-stores-reload': undefined
  /** Whether a request reached the service. The list of stores then checks the whole service, and tells every page. */
  'tsl-service-heard': boolean
  'tsl-get-help': HelpRequest
  /** The id of the store whose saved design was replaced by an earlier one. */
  'tsl-design-restored': string
  /** Sent before the merchant is signed out, so that their last changes can still be saved in their name. */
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

/** All listeners have run when this returns. */
export function sendWindowEvent<Name extends WindowEventName>(
  name: Name,
  ...detail: WindowEvents[Name] extends undefined ? [] : [detail: WindowEvents[Name]]
): void {
  window.dispatchEvent(new CustomEvent(name, { detail: detail[0] }))
}

/** Subscribes to an event; returns an unsubscribe function. */
export function onWindowEvent<Name extends WindowEventName>(
  name: Name,
  listener: (detail: WindowEvents[Name]) => void,
): () => void {
  const handler = (event: Event) => listener((event as CustomEvent<WindowEvents[Name]>).detail)
  window.addEventListener(name, handler)
  return () => window.removeEventListener(name, handler)
}

/** Subscribes to an event while the component is mounted. */
export function useWindowEvent<Name extends WindowEventName>(
  name: Name,
  listener: (detail: WindowEvents[Name]) => void,
): void {
  const handler = useEffectEvent(listener)
  useEffect(() => onWindowEvent(name, (detail) => handler(detail)), [name])
}
