import { useEffect } from 'react'
import type { TabId } from '#shared/tabs'
import { readStored, writeStored } from '../storage'
import { useCurrentStoreId } from '../stores/store-context'
import { useReleaseStatus } from './release-status'
import { uploadedOf, useTestingStatus } from './testing-status'

/** Tabs that make sense only once the app has a finished build. */
const NEEDS_BUILD: readonly TabId[] = ['updates', 'marketing']

/** What decides which tabs a store has; null while it is not known. */
interface TabFacts {
  hasBuild: boolean | null
  uploaded: boolean | null
}

const keyOf = (storeId: string) => `tsl_ai_nav_facts_${storeId}`

/** The tabs that make sense for the current store, and what they hang on. A changed `nonce` reads that again. */
export function useStoreTabs(nonce = 0) {
  const [storeId] = useCurrentStoreId()
  const release = useReleaseStatus(storeId, nonce)
  const hasBuild = release && !release.buildsFailed ? release.latestBuild !== null : null
  const uploaded = uploadedOf(useTestingStatus(storeId, nonce))
  const known = useKnownFacts(storeId, { hasBuild, uploaded })
  return { release, hasBuild, uploaded, hasTab: (tab: TabId) => tabShown(tab, known.hasBuild, known.uploaded) }
}

/** The same, and what was known last where it is not known yet: the tabs of a store stand at their places from the start. */
function useKnownFacts(storeId: string | null, { hasBuild, uploaded }: TabFacts): TabFacts {
  const last = storeId === null ? '' : (readStored(keyOf(storeId)) ?? '')
  const facts = {
    hasBuild: hasBuild ?? (last.includes('build') || null),
    uploaded: uploaded ?? (last.includes('upload') || null),
  }
  const toKeep = [facts.hasBuild && 'build', facts.uploaded && 'upload'].filter(Boolean).join()
  useEffect(() => {
    if (storeId !== null && toKeep !== last) writeStored(keyOf(storeId), toKeep)
  }, [storeId, toKeep, last])
  return facts
}

/** `hasBuild` and `uploaded` are null while they are not known: the tab is not drawn until its fact is certain. */
export function tabShown(tab: TabId, hasBuild: boolean | null, uploaded: boolean | null = null): boolean {
  if (tab === 'testing') return uploaded === true
  return !NEEDS_BUILD.includes(tab) || hasBuild === true
}

/** Where a merchant goes whose open tab has no place in the current store; null to stay. */
export function redirectFrom(tab: TabId, hasBuild: boolean | null, uploaded: boolean | null): TabId | null {
  // Both rules can hold at once, and then the second decides. A fact that is not known moves nobody.
  if (uploaded === false && tab === 'testing') return 'builds'
  return hasBuild === false && !tabShown(tab, false) ? 'simulator' : null
}
