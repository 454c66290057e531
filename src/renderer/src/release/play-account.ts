import { readStored, writeStored } from '../storage'

/** Whether Google asks the merchant's Play account for a closed test before the first release. */
export type PlayAccountKind = 'exempt' | 'personal'

const keyOf = (appId: string) => `tsl_play_account_kind_${appId}`

/** What the merchant said; null before that. */
export function playAccountKind(appId: string): PlayAccountKind | null {
  const kind = readStored(keyOf(appId))
  return kind === 'exempt' || kind === 'personal' ? kind : null
}

export const storePlayAccountKind = (appId: string, kind: PlayAccountKind) => writeStored(keyOf(appId), kind)
