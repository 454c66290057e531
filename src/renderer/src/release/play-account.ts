import { readStored, writeStored } from '../storage'

/** The merchant's answer on the Publish page about their Google Play developer account. */
export type PlayAccountKind = 'exempt' | 'personal'

const keyOf = (appId: string) => `tsl_play_account_kind_${appId}`

/** The merchant's answer; null until they have given one. */
export function playAccountKind(appId: string): PlayAccountKind | null {
  const kind = readStored(keyOf(appId))
  return kind === 'exempt' || kind === 'personal' ? kind : null
}

export const storePlayAccountKind = (appId: string, kind: PlayAccountKind) => writeStored(keyOf(appId), kind)
