import { sendWindowEvent } from '../../window-events'

/** A build that the merchant wants to submit to its app store. */
interface PublishRequest {
  buildId: string
  platform: 'IOS' | 'ANDROID'
  version: string
}

export interface PublishIntent extends PublishRequest {
  /** The time of the request in milliseconds, which distinguishes two requests for the same build. */
  nonce: number
}

let pendingIntent: PublishIntent | null = null

/** Opens the Publish page with a request to send this build. A newer request replaces an older one. */
export function requestPublish(request: PublishRequest): void {
  pendingIntent = { ...request, nonce: Date.now() }
  sendWindowEvent('tsl-publish-build')
}

/** Returns the pending request and clears it; null if there is none. */
export function takePublishIntent(): PublishIntent | null {
  const intent = pendingIntent
  pendingIntent = null
  return intent
}
