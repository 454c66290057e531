import { readSettings, type Settings, webHostOf } from '#shared/settings'

declare global {
  interface Window {
    /** What the core passes to the page when it opens; missing in a plain browser. */
    tesslyPage?: { settings: Partial<Settings>; keepsCrashing: boolean }
  }
}

/** The URLs that the window opens for the merchant. */
export const addresses: Settings = { ...readSettings({}), ...window.tesslyPage?.settings }

/** The name of the service's web site, for use in texts. */
export const webHost = webHostOf(addresses)
