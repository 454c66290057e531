import { readSettings, type Settings, webHostOf } from '#shared/settings'

declare global {
  interface Window {
    /** Initial data from the core; undefined in a plain browser. */
    tesslyPage?: { settings: Partial<Settings>; keepsCrashing: boolean }
  }
}

/** All URLs and other settings: the defaults, overridden by those from the core. */
export const addresses: Settings = { ...readSettings({}), ...window.tesslyPage?.settings }

/** The host name of the service's website, for use in texts. */
export const webHost = webHostOf(addresses)
