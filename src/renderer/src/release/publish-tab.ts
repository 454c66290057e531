import type { MobilePlatform } from '#window/controls'
import { setStoredValue } from '../storage'
import { sendWindowEvent } from '../window-events'

// The `localStorage` keys for the platform and the tab that were last open on the Publish page.
export const PUBLISH_PLATFORM_KEY = 'tsl_ai_deploy_platform'
export const getPublishTabKey = (platform: MobilePlatform) => `tsl_ai_publish_tab_${platform}`

let isForSetup = false

/** Opens the Publish page at the list of steps that are still missing for a platform. */
export function openPlatformSetup(platform: MobilePlatform): void {
  isForSetup = true
  setStoredValue(PUBLISH_PLATFORM_KEY, platform)
  setStoredValue(getPublishTabKey(platform), 'status')
  sendWindowEvent('tsl-open-tab', 'deploy')
}

/** Returns whether `openPlatformSetup` has opened the page, and resets this flag. */
export function consumePlatformSetupFlag(): boolean {
  const wasForSetup = isForSetup
  isForSetup = false
  return wasForSetup
}
