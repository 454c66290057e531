import { getServiceWebsiteHost, readSettings, type Settings } from '#shared/settings'

declare global {
  interface Window {
    /** Initial data from the core; undefined in a plain browser. */
    tesslyPage?: { settings: Partial<Settings>; keepsCrashing: boolean }
  }
}

/** All URLs and other settings: the defaults, overridden by those from the core. */
export const appConfig: Settings = { ...readSettings({}), ...window.tesslyPage?.settings }

/** The host name of the service's website, for use in texts. */
export const websiteHost = getServiceWebsiteHost(appConfig)
