import { useEffect } from 'react'
import type { TabId } from '#shared/tabs'
import { getStoredValue, setStoredValue } from '../storage'
import { useCurrentStoreId } from '../stores/store-context'
import { useReleaseStatus } from './release-status'
import { uploadedOf, useTestingStatus } from './testing-status'

/** Tabs that require a finished build. */
const NEEDS_BUILD: readonly TabId[] = ['updates', 'marketing']

/** The data that decides which tabs a store has; null if unknown. */
interface TabFacts {
  /** Whether the app has a finished build. */
  hasBuild: boolean | null
  /** Whether a build was uploaded to an app store. */
  uploaded: boolean | null
}

const getStorageKey = (storeId: string) => `tsl_ai_nav_facts_${storeId}`

/**
 * The available tabs of the current store, and the release data that they depend on. Reloads when `nonce` changes.
 * `hasBuild` and `uploaded` are null until loaded, while `hasTab` already uses the saved data.
 */
export function useAvailableTabs(nonce = 0) {
  const [storeId] = useCurrentStoreId()
  const release = useReleaseStatus(storeId, nonce)
  const areBuildsLoaded = release !== null && !release.buildsFailed
  const hasBuild = areBuildsLoaded ? release.latestBuild !== null : null
  const uploaded = uploadedOf(useTestingStatus(storeId, nonce))
  const knownFacts = useKnownFacts(storeId, { hasBuild, uploaded })
  return {
    release,
    hasBuild,
    uploaded,
    hasTab: (tab: TabId) => tabShown(tab, knownFacts.hasBuild, knownFacts.uploaded),
  }
}

/** Falls back to the saved data while loading, so that the tabs don't jump. */
function useKnownFacts(storeId: string | null, loadedFacts: TabFacts): TabFacts {
  // The names of the facts that are true: "build", "upload", "build,upload" or "". The others may be false or unknown.
  const savedFacts = storeId === null ? '' : (getStoredValue(getStorageKey(storeId)) ?? '')
  const getSavedFact = (name: string) => (savedFacts.includes(name) ? true : null)
  const hasBuild = loadedFacts.hasBuild ?? getSavedFact('build')
  const uploaded = loadedFacts.uploaded ?? getSavedFact('upload')
  const factsToSave = [hasBuild && 'build', uploaded && 'upload'].filter(Boolean).join()
  useEffect(() => {
    if (storeId !== null && factsToSave !== savedFacts) setStoredValue(getStorageKey(storeId), factsToSave)
  }, [storeId, factsToSave, savedFacts])
  return { hasBuild, uploaded }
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
