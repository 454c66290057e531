import { useEffect, useEffectEvent } from 'react'
import type { TabId } from '#shared/tabs'

/**
 * Events within the window, with their data. Pages can't open each other directly: they send an event, which the main
 * window or the chat handles.
 */
interface WindowEvents {
  'tsl-open-tab': TabId
  'tsl-open-builds': undefined
  'tsl-open-updates': undefined
  /** Opens the Publish page for a build. `requestPublish` stores the build and sends this event. */
  'tsl-publish-build': undefined
  'tsl-send-update': undefined
  'tsl-fix-submission': FixSubmissionRequest
  /** The message to send to the assistant. */
  'tsl-try-prompt': string
  'tsl-show-chat': undefined
  'tsl-build-started': undefined
  /** The id of the new current store. */
  'tsl-store-change': string
  'tsl-stores-reload': undefined
  /** A page has loaded the store list, or failed to. */
  'tsl-stores-reloaded': undefined
  /** Whether a request reached the service. If the connection was lost or restored, the store list is reloaded. */
  'tsl-service-heard': boolean
  'tsl-get-help': HelpRequest
  /** The id of a store whose design was restored to an earlier version. */
  'tsl-design-restored': string
  /** Sent before the merchant signs out or restarts the application, so that unsaved changes can still be saved. */
  'tsl-leaving': undefined
}

export interface FixSubmissionRequest {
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

/** Dispatches an event synchronously: all listeners have run when this returns. */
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
