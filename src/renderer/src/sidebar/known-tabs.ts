import { useEffect } from 'react'
import { readStored, writeStored } from '../storage'

/** What decides which tabs a store has; null while it is not known. */
interface TabFacts {
  hasBuild: boolean | null
  uploaded: boolean | null
}

const keyOf = (storeId: string) => `tsl_ai_nav_facts_${storeId}`

/** The same, and what was known last where it is not known yet: the tabs of a store stand at their places from the start. */
export function useKnownTabs(storeId: string | null, { hasBuild, uploaded }: TabFacts): TabFacts {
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
