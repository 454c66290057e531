import { randomUUID } from 'node:crypto'
import { MERCHANT } from '../accounts'
import type { App } from '../apps'
import type { StateFolder } from '../state-folder'
import { HARBOUR_ROAST } from '../stores'

export interface Tester {
  id: string
  email: string
  firstName: string
  lastName: string
  state: string
  groupIds: string[]
}

export interface TesterGroup {
  id: string
  name: string
  isInternal: boolean
  publicLink: string | null
  buildIds: string[]
}

export interface Certificate {
  id: string
  name: string
  expirationDate: string
}

/** What an app has at Expo, Apple and Google. Keys themselves are never kept. */
export interface StoreAccounts {
  expoAccount: string | null
  apple: {
    keyId: string | null
    appleId: string | null
    certificates: Certificate[]
    /** When the signing set was asked for; it is there a little later. */
    signingAskedAt: string | null
    profileExpiresAt: string | null
    pushKey: boolean
    /** Builds whose export question was answered. */
    answeredBuilds: string[]
  }
  google: {
    account: string | null
    serviceAccountEmail: string | null
    /** Steps that the merchant ticked. */
    confirmed: string[]
    signingKey: boolean
  }
  groups: TesterGroup[]
  testers: Tester[]
}

const DAY_MS = 86_400_000

export type AccountsOf = ReturnType<typeof openStoreAccounts>

export function openStoreAccounts(folder: StateFolder, now: () => number) {
  return (app: App) => folder.saved<StoreAccounts>(`apps/${app.id}`, () => beginning(app, now()))
}

/** One store has everything in place, with a certificate that soon runs out; the other is only starting. */
function beginning({ storeId, iosBundleIdentifier }: App, now: number): StoreAccounts {
  const inDays = (days: number) => new Date(now + days * DAY_MS).toISOString()
  const starting = storeId === HARBOUR_ROAST || !iosBundleIdentifier
  const team = { id: randomUUID(), name: 'Team', isInternal: true, publicLink: null, buildIds: [] }
  const friends = {
    id: randomUUID(),
    name: 'Friends of the shop',
    isInternal: false,
    publicLink: 'https://testflight.apple.com/join/demo1234',
    buildIds: [],
  }
  const tester = (firstName: string, lastName: string, state: string, group: TesterGroup): Tester => ({
    id: randomUUID(),
    email: `${firstName}.${lastName}@example.com`.toLowerCase(),
    firstName,
    lastName,
    state,
    groupIds: [group.id],
  })
  return {
    expoAccount: 'maya-lindqvist',
    apple: {
      keyId: starting ? null : 'K7D2M4Q9XA',
      appleId: starting ? null : '6480012345',
      certificates: starting ? [] : [{ id: 'CERT1A2B3C', name: 'Apple Distribution', expirationDate: inDays(24) }],
      signingAskedAt: null,
      profileExpiresAt: starting ? null : inDays(24),
      pushKey: !starting,
      answeredBuilds: [],
    },
    google: {
      account: starting ? null : MERCHANT.email,
      serviceAccountEmail: null,
      confirmed: [],
      signingKey: !starting,
    },
    groups: starting ? [] : [team, friends],
    testers: starting
      ? []
      : [
          tester('Jonas', 'Berg', 'INSTALLED', team),
          tester('Amara', 'Okafor', 'ACCEPTED', friends),
          tester('Matteo', 'Ricci', 'INVITED', friends),
        ],
  }
}
