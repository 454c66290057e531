import type { TabId } from '#shared/tabs'
import { useCurrentStoreId } from '../stores/store-context'
import { useReleaseStatus } from './release-status'
import { uploadedOf, useTestingStatus } from './testing-status'

/** Tabs that require a finished build. */
const NEEDS_BUILD: readonly TabId[] = ['updates', 'marketing']

/**
 * The release data of the current store, and which tabs it makes available. `hasBuild` tells whether the app has a
 * finished build, and `uploaded` whether an app store has one; both are null while unknown. Reloads when `nonce` changes.
 */
export function useAvailableTabs(nonce: number) {
  const [storeId] = useCurrentStoreId()
  const release = useReleaseStatus(storeId, nonce)
  const areBuildsLoaded = release !== null && !release.buildsFailed
  const hasBuild = areBuildsLoaded ? release.latestBuild !== null : null
  const uploaded = uploadedOf(useTestingStatus(storeId, nonce))
  return { release, hasBuild, uploaded, hasTab: (tab: TabId) => tabShown(tab, hasBuild, uploaded) }
}

/** Whether a tab is shown. `hasBuild` and `uploaded` are null while unknown, which hides tabs that depend on them. */
export function tabShown(tab: TabId, hasBuild: boolean | null, uploaded: boolean | null = null): boolean {
  if (tab === 'testing') return uploaded === true
  return !NEEDS_BUILD.includes(tab) || hasBuild === true
}

/** Returns the tab to open instead if the current store doesn't have the open tab; null to stay. */
export function getTabRedirect(tab: TabId, hasBuild: boolean | null, uploaded: boolean | null): TabId | null {
  // Both rules can apply to the testing tab, so their order matters. Unknown (null) values cause no redirect.
  if (uploaded === false && tab === 'testing') return 'builds'
  return hasBuild === false && !tabShown(tab, false) ? 'simulator' : null
}
