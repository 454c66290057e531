import { getStoredValue, setStoredValue } from '../storage'

/** Whether Google requires a closed test before publishing: `personal` accounts need one, `exempt` accounts don't. */
export type PlayAccountKind = 'exempt' | 'personal'

const getStorageKey = (appId: string) => `tsl_play_account_kind_${appId}`

/** Returns the kind of account that the merchant has chosen on the Publish page; null before a choice. */
export function readPlayAccountKind(appId: string): PlayAccountKind | null {
  const kind = getStoredValue(getStorageKey(appId))
  return kind === 'exempt' || kind === 'personal' ? kind : null
}

export const savePlayAccountKind = (appId: string, kind: PlayAccountKind) => setStoredValue(getStorageKey(appId), kind)
