import { readSettings, type Settings, webHostOf } from '#shared/settings'

declare global {
  interface Window {
    /** What the core hands the page when it opens; absent in a plain browser. */
    tesslyPage?: { settings: Partial<Settings>; keepsCrashing: boolean }
  }
}

/** The addresses that the window sends the merchant to. */
export const addresses: Settings = { ...readSettings({}), ...window.tesslyPage?.settings }

/** The name of the service's web site, as texts say it. */
export const webHost = webHostOf(addresses)
