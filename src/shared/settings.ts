/**
 * All URLs that the application connects to, or opens for the merchant. These defaults are for the demo, which runs on
 * this computer. Environment variables override them, and so can a build (see `scripts/build.mjs`).
 */
const DEFAULT_SETTINGS = {
  /** Base URL of the service's API, including `/api`. */
  TSL_API_URL: 'http://127.0.0.1:4781/api',
  /** The service's website, which contains the sign-in page and the preview app's manifest. */
  TSL_WEB_URL: 'http://127.0.0.1:4781',
  /** The web build of the store app. */
  TSL_PREVIEW_URL: 'http://127.0.0.1:4781/preview',
  /** A web build of the store app on this computer, used instead of the deployed build. Empty if there is none. */
  TSL_LOCAL_PREVIEW_URL: '',
  TSL_UPDATE_URL: 'http://127.0.0.1:4781/updates',
  TSL_DASHBOARD_URL: 'http://127.0.0.1:4781/dashboard',
  TSL_SUPPORT_URL: 'http://127.0.0.1:4781/support',
  TSL_SUPPORT_EMAIL: 'support@tessaly.example',
  /** Sender address of emails to shoppers, for stores without a mail server of their own. */
  TSL_SENDER_EMAIL: 'shops@tessaly.example',
  /** A video that shows how to submit an app to Google Play. */
  TSL_PLAY_VIDEO_URL: 'http://127.0.0.1:4781/play-video',
  /** URL and account name of the service's Instagram page. */
  TSL_INSTAGRAM_URL: 'http://127.0.0.1:4781/instagram',
  TSL_INSTAGRAM_HANDLE: '@tessaly',
  /** Website of the company that makes this application. */
  TSL_MAKER_URL: 'http://127.0.0.1:4781/corvenna',
  /** Host of the links that open in the preview app on a phone. The demo has no such app, so its links open nothing. */
  TSL_APP_LINK_HOST: 'open.tessaly.example',
  /** Download page for Claude Code. */
  TSL_CLAUDE_CODE_URL: 'https://claude.com/claude-code',
  /** Xcode's page in the Mac App Store. Xcode includes the iPhone simulator. */
  TSL_XCODE_APP_STORE_URL: 'macappstore://apps.apple.com/app/id497799835',
  /** Download page for Android Studio, which includes the Android emulator. */
  TSL_ANDROID_STUDIO_URL: 'https://developer.android.com/studio',
  TSL_SHOPIFY_LISTING_URL: 'http://127.0.0.1:4781/shopify-listing',
  TSL_SHOPIFY_ADMIN_URL: 'https://admin.shopify.com',
  /** The developer consoles of Apple and Google, and Google Play's public website. */
  TSL_APP_STORE_CONNECT_URL: 'http://127.0.0.1:4781/app-store-connect',
  TSL_PLAY_CONSOLE_URL: 'http://127.0.0.1:4781/play-console',
  TSL_PLAY_URL: 'http://127.0.0.1:4781/google-play',
  /** Website of Expo, which builds the apps on the merchant's own account. */
  TSL_EXPO_URL: 'http://127.0.0.1:4781/expo',
  /**
   * A server that replaces the public web, including DNS (see `demo/web`), so that the demo's assistant can read
   * websites offline. If empty, the real web is used.
   */
  TSL_WEB_STAND_IN_URL: '',
  /** Encyclopaedia in which the assistant looks up festivals, motifs and places. */
  TSL_ENCYCLOPAEDIA_URL: 'https://en.wikipedia.org',
  TSL_WEB_SEARCH_URL: 'https://html.duckduckgo.com',
  /** Source of photos with open licences. */
  TSL_MEDIA_COMMONS_URL: 'https://commons.wikimedia.org',
  /** Hosts of the service's storage and servers, separated by spaces. The assistant's replies never link to them. */
  TSL_INTERNAL_HOSTS: 'amazonaws.com cloudfront.net',
  /** Endpoint for crash reports. If empty, crash reports stay on this computer. */
  TSL_CRASH_REPORT_URL: '',
  /** Endpoint for usage statistics. If empty, none are collected. */
  TSL_ANALYTICS_URL: '',
  TSL_ANALYTICS_ID: '',
  TSL_ANALYTICS_SECRET: '',
}

export type Settings = Readonly<Record<keyof typeof DEFAULT_SETTINGS, string>>

export function readSettings(environment: Readonly<Record<string, string | undefined>>): Settings {
  const settings = { ...DEFAULT_SETTINGS }
  for (const name of Object.keys(settings) as (keyof Settings)[]) {
    const value = environment[name]
    if (value !== undefined) settings[name] = value.replace(/\/+$/, '')
  }
  return settings
}

/**
 * Returns the host name of the service's website for use in texts. Replaces the demo's IP address, which would mean
 * nothing to merchants.
 */
export function getServiceWebsiteHost({ TSL_WEB_URL }: Pick<Settings, 'TSL_WEB_URL'>): string {
  const { host, hostname } = new URL(TSL_WEB_URL)
  return hostname === '127.0.0.1' ? 'tessaly.example' : host.replace(/^www\./, '')
}

/** Returns the settings that the window may read: URLs to open, but no secrets. */
export function getRendererSettings(settings: Settings): Partial<Settings> {
  const {
    TSL_INTERNAL_HOSTS,
    TSL_WEB_STAND_IN_URL,
    TSL_CRASH_REPORT_URL,
    TSL_ANALYTICS_URL,
    TSL_ANALYTICS_ID,
    TSL_ANALYTICS_SECRET,
    ...publicSettings
  } = settings
  return publicSettings
}
