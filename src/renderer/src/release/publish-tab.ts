import type { MobilePlatform } from '#window/controls'

// The `localStorage` keys for the platform and the tab that were last open on the Publish page.
export const PUBLISH_PLATFORM_KEY = 'tsl_ai_deploy_platform'
export const getPublishTabKey = (platform: MobilePlatform) => `tsl_ai_publish_tab_${platform}`
