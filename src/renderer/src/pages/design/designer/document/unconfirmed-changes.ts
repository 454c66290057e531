import { isRecord, listOrEmpty, tryParseJson } from '#shared/records'
import type { DesignChange } from '#shared/theme'
import { getChatOwner } from '#window/chat'
import { getStoredValue, removeStoredValue, setStoredValue } from '../../../../storage'

/**
 * Returns the design changes whose outcome the merchant had not seen when the window closed or crashed. Only the design
 * shows whether they were saved.
 */
export function readUnconfirmedChanges(storeId: string): DesignChange[] {
  return listOrEmpty(tryParseJson(getStoredValue(getStorageKey(storeId)) ?? '')).filter(isRecord) as DesignChange[]
}

export function saveUnconfirmedChanges(storeId: string, changes: readonly DesignChange[]): void {
  if (changes.length > 0) setStoredValue(getStorageKey(storeId), JSON.stringify(changes))
  else removeStoredValue(getStorageKey(storeId))
}

// Keyed by merchant too, since colleagues may share a computer and a store.
const getStorageKey = (storeId: string) => `tsl_ai_unheard_changes_${getChatOwner()}_${storeId}`
