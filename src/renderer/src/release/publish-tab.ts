import type { Platform } from '../controls'
import { writeStored } from '../storage'
import { sendWindowEvent } from '../window-events'

// The Publish page opens where the merchant left it.
export const PLATFORM_KEY = 'tsl_ai_deploy_platform'
export const publishTabKey = (platform: Platform) => `tsl_ai_publish_tab_${platform}`

/** Opens the Publish page where a platform says what it still needs. */
export function openPlatformStatus(platform: Platform): void {
  writeStored(PLATFORM_KEY, platform)
  writeStored(publishTabKey(platform), 'status')
  sendWindowEvent('tsl-open-tab', 'deploy')
}

let isForSetup = false

/** The same, at the list of what is still to be set up. */
export function openPlatformSetup(platform: Platform): void {
  isForSetup = true
  openPlatformStatus(platform)
}

/** True once after each such opening. */
export function takeSetupWish(): boolean {
  const wasForSetup = isForSetup
  isForSetup = false
  return wasForSetup
}
