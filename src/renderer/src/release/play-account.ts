import type { PlayAccountKind } from '../status'
import { readStored, writeStored } from '../storage'

const keyOf = (appId: string) => `tsl_play_account_kind_${appId}`

/** What the merchant said; null before that. */
export function playAccountKind(appId: string): PlayAccountKind | null {
  const kind = readStored(keyOf(appId))
  return kind === 'exempt' || kind === 'personal' ? kind : null
}

export const storePlayAccountKind = (appId: string, kind: PlayAccountKind) => writeStored(keyOf(appId), kind)
