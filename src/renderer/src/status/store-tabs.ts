import { useEffect } from 'react'
import type { TabId } from '#shared/tabs'
import { readStored, writeStored } from '../storage'
import { useCurrentStoreId } from '../stores/store-context'
import { useReleaseStatus } from './release-status'
import { uploadedOf, useTestingStatus } from './testing-status'

/** Tabs that make sense only once the app has a finished build. */
const NEEDS_BUILD: readonly TabId[] = ['updates', 'marketing']

/** Decides which tabs a store has; null while unknown. */
interface TabFacts {
  hasBuild: boolean | null
  uploaded: boolean | null
}

const keyOf = (storeId: string) => `tsl_ai_nav_facts_${storeId}`

/** Which tabs the current store has, and the facts behind that. A changed `nonce` reloads them. */
export function useStoreTabs(nonce = 0) {
  const [storeId] = useCurrentStoreId()
  const release = useReleaseStatus(storeId, nonce)
  const hasBuild = release && !release.buildsFailed ? release.latestBuild !== null : null
  const uploaded = uploadedOf(useTestingStatus(storeId, nonce))
  const known = useKnownFacts(storeId, { hasBuild, uploaded })
  return { release, hasBuild, uploaded, hasTab: (tab: TabId) => tabShown(tab, known.hasBuild, known.uploaded) }
}

/** Falls back to the last known facts while loading, so that the tabs don't jump. */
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

/** `hasBuild` and `uploaded` are null while unknown: a tab is hidden until its fact is certain. */
export function tabShown(tab: TabId, hasBuild: boolean | null, uploaded: boolean | null = null): boolean {
  if (tab === 'testing') return uploaded === true
  return !NEEDS_BUILD.includes(tab) || hasBuild === true
}

/** The tab to open when the current store does not have the open one; null to stay. */
export function redirectFrom(tab: TabId, hasBuild: boolean | null, uploaded: boolean | null): TabId | null {
  // Both rules can apply to the testing tab; the first one wins. An unknown fact sends nobody away.
  if (uploaded === false && tab === 'testing') return 'builds'
  return hasBuild === false && !tabShown(tab, false) ? 'simulator' : null
}
