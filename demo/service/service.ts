import { type Accounts, openAccounts } from './accounts'
import { type Apps, openApps } from './apps'
import { type ConnectionsOf, openConnections } from './connections'
import { type Designs, openDesigns } from './design/designs'
import { type Files, openFiles } from './files'
import { type Carts, openCarts } from './marketing/carts'
import { type Customers, openCustomers } from './marketing/customers'
import { type Discounts, openDiscounts } from './marketing/discounts'
import { openPushes, type Pushes } from './marketing/pushes'
import { countReceived, type ReceivedCounts } from './marketing/received'
import { type Notifications, openNotifications } from './notifications'
import { type AppleAccounts, openAppleAccounts } from './releases/apple-accounts'
import { type ExpoOf, openExpoAccounts } from './releases/expo-accounts'
import { createFailures, type Failures } from './releases/failures'
import { type AccountsOf, openStoreAccounts, storeRefusal } from './releases/platform-accounts'
import { openReleases, type Releases } from './releases/releases'
import { starterDesigns } from './shops/designs/starter-designs'
import { openStateFolder, type StateFolder } from './state-folder'
import { openStoreSettings, type SettingsOf } from './store-settings'
import { openStores, type Stores } from './stores'

/** The state that is shared by all routes of the demo's service. */
export interface Service {
  /** URL of the service, without a trailing slash. */
  origin: string
  now: () => number
  folder: StateFolder
  accounts: Accounts
  stores: Stores
  apps: Apps
  files: Files
  designs: Designs
  notifications: Notifications
  releases: Releases
  failures: Failures
  /** Returns the setup of an app at Apple and Google. */
  accountsOf: AccountsOf
  apple: AppleAccounts
  /** Returns the Expo account of a store, by store ID. */
  expoOf: ExpoOf
  connectionsOf: ConnectionsOf
  settingsOf: SettingsOf
  customers: Customers
  pushes: Pushes
  received: ReceivedCounts
  discounts: Discounts
  carts: Carts
  /** Returns the name of the person who has the store's Designer open in a browser; undefined when nobody has. */
  designerHolder: (storeId: string) => string | undefined
  holdDesigner: (storeId: string, name: string | null) => void
}

export function createService(origin: string, stateFolder: string, now: () => number): Service {
  const folder = openStateFolder(stateFolder, origin)
  const holders = new Map<string, string>()
  const stores = openStores(folder, now)
  const apps = openApps(folder, stores, { now, origin })
  const designs = openDesigns(folder, now, (store) => starterDesigns(store, origin, now()))
  const notifications = openNotifications(folder, stores)
  const accountsOf = openStoreAccounts(folder, { now, origin })
  const apple = openAppleAccounts(folder, stores, now)
  const failures = createFailures()
  const customers = openCustomers(folder)
  const received = countReceived()
  const pushes = openPushes({ folder, customers, received, now })
  const releases = openReleases({
    folder,
    apps,
    stores,
    designs,
    notifications,
    failures,
    storeRefusal: (platform, app) => storeRefusal(platform, app, accountsOf(app).value, apple.ofApp(app).value),
    now,
  })
  return {
    origin,
    now,
    folder,
    accounts: openAccounts(folder, now),
    stores,
    apps,
    files: openFiles(stateFolder, origin),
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
    designerHolder: (storeId) => holders.get(storeId),
    holdDesigner: (storeId, name) => void (name ? holders.set(storeId, name) : holders.delete(storeId)),
  }
}
