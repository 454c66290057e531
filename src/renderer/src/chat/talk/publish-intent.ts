import { sendWindowEvent } from '../../window-events'

/** A build that the merchant wants to send to its store. */
interface PublishRequest {
  buildId: string
  platform: 'IOS' | 'ANDROID'
  version: string
}

export interface PublishIntent extends PublishRequest {
  /** When it was asked for, in milliseconds: tells two requests for the same build apart. */
  nonce: number
}

let waiting: PublishIntent | null = null

/** Leaves the request for the Publish page and opens that page. A newer request takes the place of an older one. */
export function requestPublish(request: PublishRequest): void {
  waiting = { ...request, nonce: Date.now() }
  sendWindowEvent('tsl-publish-build')
}

/** Returns the waiting request and clears it. */
export function takePublishIntent(): PublishIntent | null {
  const intent = waiting
  waiting = null
  return intent
}
