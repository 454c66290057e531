/*
 * Builds the shared state behind the demo's routes. Most parts are opened from one state folder
 * and handed to the parts that depend on them, for instance stores to apps, and both to releases.
 * The result is a single object through which route handlers reach the same instances, so a change
 * made by one route is seen by the others. The parts that depend on time get the clock as a
 * function, which lets a caller control it.
 */
import { type Accounts, openAccounts } from './accounts'
import { type Apps, openApps } from './apps'
import { type GetConnections, openConnections } from './connections'
import { type Designs, openDesigns } from './design/designs'
import { openUploadedFiles, type UploadedFiles } from './files'
import { type Carts, openCarts } from './marketing/carts'
import { type Customers, openCustomers } from './marketing/customers'
import { type Discounts, openDiscounts } from './marketing/discounts'
import { openPushes, type Pushes } from './marketing/pushes'
import { createMessageCounter, type MessageCounter } from './marketing/received'
import { type Notifications, openNotifications } from './notifications'
import { type AppleAccounts, openAppleAccounts } from './releases/apple-accounts'
import { type GetExpoAccount, openExpoAccounts } from './releases/expo-accounts'
import { createRequestedFailures, type RequestedFailures } from './releases/failures'
import { type GetPlatformAccounts, getSubmissionError, openPlatformAccounts } from './releases/platform-accounts'
import { openReleases, type Releases } from './releases/releases'
import { createStarterDesigns } from './shops/designs/starter-designs'
import { openStateFolder, type StateFolder } from './state-folder'
import { type GetStoreSettings, openStoreSettings } from './store-settings'
import { openStores, type Stores } from './stores'

/** The state that is shared by all routes of the demo's service. */
export interface Service {
  /** URL of the service, without a trailing slash. */
  origin: string
  /**
   * Milliseconds since the epoch. Call it whenever the time is needed instead of keeping a result,
   * as the caller may move the clock.
   */
  now: () => number
  folder: StateFolder
  accounts: Accounts
  stores: Stores
  apps: Apps
  files: UploadedFiles
  designs: Designs
  notifications: Notifications
  releases: Releases
  failures: RequestedFailures
  /** Returns the setup of an app at Apple and Google. */
  accountsOf: GetPlatformAccounts
  apple: AppleAccounts
  /** Returns the Expo account of a store, by store ID. */
  expoOf: GetExpoAccount
  connectionsOf: GetConnections
  settingsOf: GetStoreSettings
  customers: Customers
  pushes: Pushes
  received: MessageCounter
  discounts: Discounts
  carts: Carts
  /** Returns the name of the person who has the store's Designer open in a browser; undefined when nobody has. */
  designerHolder: (storeId: string) => string | undefined
  /** Simulates that a person opens the store's Designer in a browser; null closes it. */
  holdDesigner: (storeId: string, name: string | null) => void
}

/**
 * Needs the final address, so the server must be listening on its actual port before this is
 * called. The parts are constants passed on directly, so each must be opened before the ones that
 * take it.
 */
export function createService(origin: string, stateFolder: string, now: () => number): Service {
  const folder = openStateFolder(stateFolder, origin)
  // Kept in memory only, with one name per store, so a restart forgets who has a Designer open.
  const designerHolders = new Map<string, string>()
  const stores = openStores(folder, now)
  const apps = openApps(folder, stores, { now, origin })
  // The time is read when a starter design is created, not when the service starts.
  const designs = openDesigns(folder, now, (store) => createStarterDesigns(store, origin, now()))
  const notifications = openNotifications(folder, stores)
  const accountsOf = openPlatformAccounts(folder, { now, origin })
  const apple = openAppleAccounts(folder, stores, now)
  // The same instance goes to the releases and to the returned object, so a failure requested
  // through the service reaches the jobs.
  const failures = createRequestedFailures()
  const customers = openCustomers(folder)
  // Has no folder, so counting starts again with each start. Pushes get this same counter.
  const received = createMessageCounter()
  const pushes = openPushes({ folder, customers, received, now })
  const releases = openReleases({
    folder,
    apps,
    stores,
    designs,
    notifications,
    failures,
    // Looks up the accounts at each call, so a setup completed after the start counts. Inside the
    // function the name means the imported function, not this property, so it does not call
    // itself.
    getSubmissionError: (platform, app) =>
      getSubmissionError(platform, app, accountsOf(app).value, apple.ofApp(app).value),
    now,
  })
  return {
    origin,
    now,
    folder,
    accounts: openAccounts(folder, now),
    stores,
    apps,
    files: openUploadedFiles(stateFolder, origin),
    designs,
    notifications,
    failures,
    releases,
    accountsOf,
    apple,
    expoOf: openExpoAccounts(folder),
    connectionsOf: openConnections(folder),
    settingsOf: openStoreSettings(folder),
    customers,
    received,
    pushes,
    discounts: openDiscounts(folder, now),
    carts: openCarts({ folder, customers, pushes, now }),
    designerHolder: (storeId) => designerHolders.get(storeId),
    // A new name replaces the previous one: after "Ann" and then "Bo", the holder is "Bo". An
    // empty name closes the Designer just as null does.
    holdDesigner(storeId, name) {
      if (name) designerHolders.set(storeId, name)
      else designerHolders.delete(storeId)
    },
  }
}
