import { randomUUID } from 'node:crypto'
import { MERCHANT, nameOf } from '../accounts'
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
  ownerName: string
  createdAt: string
  expiresAt: string
  status: 'ISSUED'
  /** The service has its private key and can sign with it. */
  reusable: boolean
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
    /** Why the last set could not be made. */
    signingError: { code: string; message: string } | null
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
const MAX_CERTIFICATES = 3
const RENEWED_BEFORE_DAYS = 30

export type AccountsOf = ReturnType<typeof openStoreAccounts>

export function openStoreAccounts(folder: StateFolder, now: () => number) {
  return (app: App) => folder.saved<StoreAccounts>(`apps/${app.id}`, () => beginning(app, now()))
}

/** One that was made so many days ago. The service has the private keys of the merchant's own ones alone. */
function certificate(id: string, ownerName: string, daysOld: number, now: number): Certificate {
  const inDays = (days: number) => new Date(now + days * DAY_MS).toISOString()
  return {
    id,
    name: 'Apple Distribution',
    ownerName,
    createdAt: inDays(-daysOld),
    expiresAt: inDays(365 - daysOld),
    status: 'ISSUED',
    reusable: ownerName === nameOf(MERCHANT),
  }
}

/** The certificate that the service signs with. */
export const ownCertificate = ({ certificates }: StoreAccounts['apple']) =>
  certificates.findLast(({ reusable }) => reusable)

/** What comes of a signing set that was asked for. */
export function makeSigning(apple: StoreAccounts['apple'], now: number): void {
  const inDays = (days: number) => new Date(now + days * DAY_MS).toISOString()
  const isLasting = (ownCertificate(apple)?.expiresAt ?? '') > inDays(RENEWED_BEFORE_DAYS)
  apple.signingAskedAt = null
  if (!isLasting && apple.certificates.length >= MAX_CERTIFICATES) {
    const message = 'Apple allows three distribution certificates, and all three are in use.'
    apple.signingError = { code: 'APPLE_MAX_CERTS', message }
    return
  }
  if (!isLasting) {
    const id = randomUUID().slice(0, 10).toUpperCase()
    apple.certificates.push(certificate(id, nameOf(MERCHANT), 0, now))
  }
  apple.signingError = null
  apple.profileExpiresAt = inDays(365)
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
      // As many as Apple allows, so that the next one needs the place of another.
      certificates: starting
        ? []
        : [
            certificate('CERT1A2B3C', nameOf(MERCHANT), 341, now),
            certificate('CERT7K2P9D', 'Nordlys Studio', 290, now),
            certificate('CERT4Q8W6E', 'Jonas Berg', 120, now),
          ],
      signingAskedAt: null,
      signingError: null,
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
