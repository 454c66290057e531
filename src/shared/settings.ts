/**
 * All URLs that the application connects to, or opens for the merchant. The values here are those of the demo, which
 * runs on this computer; environment variables replace them, or a build does (see `scripts/build.mjs`).
 */
const DEFAULT_SETTINGS = {
  /** The service's API, `/api` included. */
  TSL_API_URL: 'http://127.0.0.1:4781/api',
  /** The service's web site: the sign-in page and the preview app's manifest live under it. */
  TSL_WEB_URL: 'http://127.0.0.1:4781',
  /** The web build of the store app. */
  TSL_PREVIEW_URL: 'http://127.0.0.1:4781/preview',
  /** A web build on this computer, used instead of the deployed one. */
  TSL_LOCAL_PREVIEW_URL: '',
  TSL_UPDATE_URL: 'http://127.0.0.1:4781/updates',
  TSL_DASHBOARD_URL: 'http://127.0.0.1:4781/dashboard',
  TSL_SUPPORT_URL: 'http://127.0.0.1:4781/support',
  TSL_SUPPORT_EMAIL: 'support@tessaly.example',
  /** The sender of mail to shoppers, for stores without a mail server of their own. */
  TSL_SENDER_EMAIL: 'shops@tessaly.example',
  /** A video that shows how to submit an app to Google Play. */
  TSL_PLAY_VIDEO_URL: 'http://127.0.0.1:4781/play-video',
  /** The service's Instagram page, and its name there. */
  TSL_INSTAGRAM_URL: 'http://127.0.0.1:4781/instagram',
  TSL_INSTAGRAM_HANDLE: '@tessaly',
  /** The web site of the company that makes the application. */
  TSL_MAKER_URL: 'http://127.0.0.1:4781/corvenna',
  /** The host whose links a phone opens in the preview app. The demo has no such app, so its links open nothing. */
  TSL_APP_LINK_HOST: 'open.tessaly.example',
  /** Where merchants get Claude Code. */
  TSL_CLAUDE_CODE_URL: 'https://claude.com/claude-code',
  /** Xcode's page in the Mac App Store: the iPhone simulator comes with it. */
  TSL_XCODE_APP_STORE_URL: 'macappstore://apps.apple.com/app/id497799835',
  /** Where Android Studio is downloaded, which brings the Android emulator. */
  TSL_ANDROID_STUDIO_URL: 'https://developer.android.com/studio',
  TSL_SHOPIFY_LISTING_URL: 'http://127.0.0.1:4781/shopify-listing',
  TSL_SHOPIFY_ADMIN_URL: 'https://admin.shopify.com',
  /** The developer consoles of Apple and Google, and Google Play's public site. */
  TSL_APP_STORE_CONNECT_URL: 'http://127.0.0.1:4781/app-store-connect',
  TSL_PLAY_CONSOLE_URL: 'http://127.0.0.1:4781/play-console',
  TSL_PLAY_URL: 'http://127.0.0.1:4781/google-play',
  /** Expo builds the apps, on the merchant's own account. */
  TSL_EXPO_URL: 'http://127.0.0.1:4781/expo',
  /**
   * A server that stands in for the public web, DNS included (see `demo/web`), so that the demo's assistant can read
   * web sites offline. Empty: the real web.
   */
  TSL_WEB_STAND_IN_URL: '',
  /** Where the assistant looks up festivals, motifs and places. */
  TSL_ENCYCLOPAEDIA_URL: 'https://en.wikipedia.org',
  TSL_WEB_SEARCH_URL: 'https://html.duckduckgo.com',
  /** Photos under open licences. */
  TSL_MEDIA_COMMONS_URL: 'https://commons.wikimedia.org',
  /** Hosts of the service's storage and servers, separated by spaces. The assistant's replies never link to them. */
  TSL_INTERNAL_HOSTS: 'amazonaws.com cloudfront.net',
  /** Empty: crash reports stay on this computer. */
  TSL_CRASH_REPORT_URL: '',
  /** Empty: there are no usage statistics. */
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

/** The name of the service's web site in texts. The demo's IP address would mean nothing to merchants. */
export function webHostOf({ TSL_WEB_URL }: Pick<Settings, 'TSL_WEB_URL'>): string {
  const { host, hostname } = new URL(TSL_WEB_URL)
  return hostname === '127.0.0.1' ? 'tessaly.example' : host.replace(/^www\./, '')
}

/** The settings that the window may know: URLs to open, never a secret. */
export function windowSettings(settings: Settings): Partial<Settings> {
  const {
    TSL_INTERNAL_HOSTS,
    TSL_WEB_STAND_IN_URL,
    TSL_CRASH_REPORT_URL,
    TSL_ANALYTICS_URL,
    TSL_ANALYTICS_ID,
    TSL_ANALYTICS_SECRET,
    ...open
  } = settings
  return open
}
